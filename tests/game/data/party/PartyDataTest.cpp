/*
 * Builds parties in the user container, lets PartyData copy them and checks how editing, automatic
 * order and totals treat them. Own and Form write the records, and SetServerPartyData brings them
 * into the model, so a test that changes records directly has to call it again before it looks.
 * Parties are compared as text, which shows gaps and the order of members at once. Quest and PvP
 * parties live side by side in the model, and SetQuestMode decides which of them the editing calls
 * work on.
 */
#include "game/data/party/PartyData.h"

#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "tests/support/Records.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using CommonConstant::ATTRIBUTE;
using testing::ElementsAre;
using Order = PartyData::OrderType;
using Wanted = PartyData::Attribute;

// Characters are letters, and a party is written "ab.|c..", main before support.
class PartyDataTest : public testing::Test {
protected:
    void SetUp() override {
        // This growth row adds nothing, so the values a test gives a character are the ones the
        // totals see.
        MasterContainer::SetCharacterGrowthMaster({.level = 1});
        UserContainer::SetQuestPartyMax(5);
    }

    // The letter serves as master id and as user id, which lets Text turn an id straight back into
    // its letter.
    static void Own(char letter, api::CacheMasterCharacter row = {}) {
        row.character_id = letter;
        MasterContainer::SetCharacterMaster(row);
        UserContainer::SetCharacter({.user_character_id = letter, .character_id = letter, .level = 1});
    }

    static void OwnGuardian(int id, int attribute, int level, int partyNo = 0) {
        MasterContainer::SetGuardianMaster({.guardian_id = id, .attribute = attribute});
        UserContainer::SetGuardian(
            {.user_guardian_id = id, .guardian_id = id, .level = level, .quest_party_no = partyNo});
    }

    // Stores quest party `number`, whose guardian has that id too.
    void Form(int number, std::string_view main, std::string_view support = "") {
        const auto enlist = [&](std::string_view letters) {
            std::vector<api::UserPartyMember> members;
            for (const char letter : letters) {
                // Characters already owned are left alone, so a test can give them values first
                // and form the party afterwards. The dot is stored as the id of a character nobody
                // owns and ends up as an empty slot.
                if (letter != '.' && !UserContainer::HaveCharacter(letter)) Own(letter);
                // The last argument selects the quest number; false would set the PvP number.
                UserContainer::SetCharacterParty(letter, number, true);
                members.push_back({.user_character_id = letter});
            }
            return members;
        };
        OwnGuardian(number, 0, 1, number);
        UserContainer::SetParty({.party_no = number,
                                 .main_member_list = enlist(main),
                                 .support_member_list = enlist(support),
                                 .user_guardian_id = number});
        model.SetServerPartyData();
    }

    static std::string Text(const Party& party) {
        std::string text;
        for (const long id : Ids(party.mainParty, &CharacterData::CharacterId)) text += id ? char(id) : '.';
        text += '|';
        for (const long id : Ids(party.subParty, &CharacterData::CharacterId)) text += id ? char(id) : '.';
        return text;
    }
    std::string Text(int index) const { return Text(model.GetParty()[index]); }

    PartyData model;
};

TEST_F(PartyDataTest, SyncPadsTheUsablePartiesAndKeepsTheModesApart) {
    UserContainer::SetQuestPartyMax(2);
    Form(1, "ab", "c");
    Form(2, "defg");
    Form(3, "h");
    // Missing places are filled up to three main and three support slots, and a fourth main member
    // is cut off. The third party stays empty although it has a record, because the maximum is 2.
    EXPECT_THAT((std::array{Text(0), Text(1), Text(2)}), ElementsAre("ab.|c..", "def|...", "...|..."));

    model.SetQuestMode(false);
    EXPECT_EQ(Text(0), "...|...");
    // The quest record is available in PvP mode too and lists only occupied slots.
    EXPECT_EQ(model.GetUserPartyQuest(0).main_member_list.size(), 2u);
}

TEST_F(PartyDataTest, MoreThanFivePartiesAreCutOff) {
    UserContainer::SetQuestPartyMax(9);
    // Numbers 6 and 0 lie on either side of the range 1 to 5. Party number 5 is found at index 4.
    Form(6, "a");
    Form(0, "b");
    Form(5, "c");
    EXPECT_EQ(model.GetPartyMax(), 5);
    EXPECT_EQ(Text(4), "c..|...");
    // Index 5 is the first one past the end and has to be ignored.
    EXPECT_NO_THROW(model.SetPartyData({}, 5));
}

TEST_F(PartyDataTest, PvpPartiesHaveTheirOwnRecordsAndPartyNumbers) {
    Own('a', {.hp = 3});
    Own('b', {.hp = 2});
    Own('c', {.hp = 1});
    Form(1, "a");
    UserContainer::SetPvpPartyMax(2);
    UserContainer::SetPvpParty({.party_no = 1, .main_member_list = {{.user_character_id = 'b'}}});
    UserContainer::SetCharacterParty('b', 1, false);
    model.SetServerPartyData();
    model.SetQuestMode(false);

    // By HP the order would be a, b, c. Character b already serves in the first PvP party and is
    // left out, while a, which serves only in a quest party, counts as free.
    model.SetPartyData(model.GetAutoOrderParty(Order::Hp, Wanted::All, 1), 1);
    EXPECT_EQ(Text(0) + " " + Text(1), "b..|... ac.|...");
    EXPECT_EQ(Text(model.GetParty(true)[1]), "...|...");
    const auto record = model.GetUserPartyPvp(1);
    EXPECT_EQ(record.main_member_list.size(), 2u);
    EXPECT_EQ(record.user_guardian_id, 1); // It serves in a quest party, which leaves it free for PvP.
}

TEST_F(PartyDataTest, ReplacingAMember) {
    // Slots 0 to 2 are main and 3 to 5 support, and -1 as former place means the character comes
    // from no party. Whoever held the slot goes to the place the newcomer left: h takes slot 0
    // from b, and b lands behind g. A party left without a main member loses its supports as well,
    // except for the one at index 0.
    const struct {
        const char* name;
        int index, slot;
        char chosen;
        int formerIndex, formerSlot;
        std::string parties;
    } cases[] = {
        {"from the bench", 1, 1, 'z', -1, -1, "a..|... bzd|e.. f..|gh."},
        {"moves up to the first gap", 1, 5, 'z', -1, -1, "a..|... bcd|ez. f..|gh."},
        {"inside the party", 1, 0, 'e', 1, 3, "a..|... ecd|b.. f..|gh."},
        {"across parties", 1, 0, 'h', 2, 4, "a..|... hcd|e.. f..|gb."},
        {"closes the gap left behind", 1, 4, 'g', 2, 3, "a..|... bcd|eg. f..|h.."},
        {"a swapped leader is replaced", 1, 3, 'f', 2, 0, "a..|... bcd|f.. e..|gh."},
        {"a robbed party is dissolved", 1, 4, 'f', 2, 0, "a..|... bcd|ef. ...|..."},
        {"the first is never dissolved", 0, 3, 'a', 0, 0, "...|a.. bcd|e.. f..|gh."},
    };
    Own('z');
    Form(1, "a");
    Form(2, "bcd", "e");
    Form(3, "f", "gh");
    for (const auto& c : cases) {
        // Puts the stored parties back, since the case before has changed the model.
        model.SetServerPartyData();
        // The former index comes before the slot here, unlike in the table, and the compiler would
        // not notice two ints swapped.
        model.ReplaceMember(c.index, c.formerIndex, c.slot, UserContainer::GetCharacter(c.chosen), c.formerSlot);
        EXPECT_EQ(Text(0) + " " + Text(1) + " " + Text(2), c.parties) << c.name;
    }
}

TEST_F(PartyDataTest, RemovingTheLastFighterDissolvesThePartyWithItsGuardian) {
    Form(2, "abc", "d");
    model.RemoveMember(1, 1);
    EXPECT_EQ(Text(1), "ac.|d..");
    // The members behind close up, so slot 0 now holds c and the next call removes the last
    // fighter.
    model.RemoveMember(1, 0);
    EXPECT_EQ(model.GetPartyIndexUserGuardian(2, true), 1);
    model.RemoveMember(1, 0);
    EXPECT_EQ(Text(1), "...|...");
    // The guardian is free again and support d is gone too, but the party keeps its number.
    EXPECT_EQ(model.GetPartyIndexUserGuardian(2, true), -1);
    EXPECT_EQ(model.GetParty()[1].partyNumber, 2);
}

TEST_F(PartyDataTest, AGuardianGetsTheNumberOfTheCurrentMode) {
    Form(1, "a");
    // The model writes the party number into this shared object, so the handle shows the change at
    // once.
    const auto guardian = UserContainer::GetGuardian(1);
    UserContainer::SetPvpPartyMax(2);
    model.SetServerPartyData();
    model.SetQuestMode(false);

    model.SetGuardian(1, guardian);
    model.SetGuardian(3, guardian); // Beyond the maximum.
    EXPECT_EQ(guardian->PvpPartyNo(), 2);
    EXPECT_EQ(guardian->QuestPartyNo(), 1);
    model.ReplaceGuardian(0, 1);
    EXPECT_EQ(model.GetPartyIndexUserGuardian(1, false), 0);
    model.RemoveGuardian(0);
    EXPECT_EQ(model.GetPartyIndexUserGuardian(1, false), -1);
    EXPECT_EQ(model.GetPartyIndexUserGuardian(1, true), 0);
}

TEST_F(PartyDataTest, TheStoredRecordNamesTheOccupiedSlots) {
    Form(2, "a.b", "c");
    const auto record = model.GetUserPartyQuest(1);
    // Positions run from 0 to 5 across main and support, so c, the first support, is at 3 and the
    // gap at 1 stays open.
    std::string slots = "......";
    for (const auto& member : Party::GetPartyQuestMemberList(record))
        if (member.character_id) slots.at(member.position) = char(member.user_character_id);
    EXPECT_EQ(slots, "a.bc..");
    EXPECT_EQ(record.party_no, 2);
    EXPECT_EQ(record.user_guardian_id, 2);
    EXPECT_EQ(record.guardian_id, 2);
}

TEST_F(PartyDataTest, SupportsLendAttackToEachFighterButHpOnce) {
    Own('a', {.hp = 5000, .attack = 1000, .speed = 900});
    Own('b', {.hp = 4000, .attack = 1200});
    Own('c', {.hp = 1500, .attack = 300, .speed = 100});
    Own('d', {.hp = 25, .attack = 400, .speed = 101});
    Form(1, "ab", "cd");
    const Party& party = model.GetParty()[0];
    // A tenth of 300 and of 400 makes 70. Both fighters receive it, so the total is 1000 + 1200 +
    // 2 * 70 = 2340.
    EXPECT_EQ(PartyData::GetSupportATK(party), 70);
    EXPECT_EQ(PartyData::GetTotalAttack(party), 2340);
    // The HP shares are 150 and 2.5 rounded up to 3, added once to 9000.
    EXPECT_EQ(PartyData::GetTotalHP(party), 9153);
    // For speed the share is 5 percent: 5, and 5.05 rounded up to 6.
    EXPECT_EQ(PartyData::GetSupportSPD(party), 11);
}

TEST_F(PartyDataTest, TheAutomaticOrderTakesTheBestFreeOnesOfTheWantedAttributeFirst) {
    Own('a', {.attribute = ATTRIBUTE::FIRE, .hp = 10, .attack = 1, .speed = 3});
    Own('b', {.attribute = ATTRIBUTE::LIGHT, .hp = 20, .attack = 4, .speed = 2});
    Own('c', {.attribute = ATTRIBUTE::DARK, .hp = 5, .attack = 30, .speed = 1});
    Own('d', {.attribute = ATTRIBUTE::FIRE, .hp = 15, .attack = 2, .speed = 4});
    // Best in every value, but bound to party 1, so x must not turn up in any result. Character a
    // is in the party being arranged and stays available.
    Own('x', {.attribute = ATTRIBUTE::FIRE, .hp = 999, .attack = 999, .speed = 999});
    Form(1, "x");
    Form(2, "a");
    // Has to follow Form(1), which stores guardian 1 with level 1. At level 99 it would win every
    // choice if it were free.
    OwnGuardian(1, ATTRIBUTE::FIRE, 99, 1);
    OwnGuardian(7, ATTRIBUTE::WATER, 30);
    OwnGuardian(8, ATTRIBUTE::LIGHT, 10);
    const struct {
        Order order;
        Wanted wanted;
        const char* party;
        int guardian;
    } cases[] = {
        {Order::Total, Wanted::All, "cbd|a..", 7}, {Order::Hp, Wanted::All, "bda|c..", 7},
        {Order::Spd, Wanted::All, "dab|c..", 7},   {Order::Atk, Wanted::Fire, "dac|b..", 7},
        {Order::Atk, Wanted::Light, "bcd|a..", 8}, {Order::Hp, Wanted::Darkness, "cbd|a..", 7},
    };
    // The wanted attribute goes before the value: for Fire, d and a come first although c has 30
    // attack. Guardians follow the same rule, so Light takes 8 at level 10, while Fire has no free
    // match and falls back to 7, the highest level.
    for (const auto& c : cases) {
        const Party& party = model.GetAutoOrderParty(c.order, c.wanted, 1);
        EXPECT_EQ(Text(party), c.party);
        EXPECT_EQ(party.guardian->UserGuardianId(), c.guardian) << c.party;
        EXPECT_EQ(party.partyNumber, 2);
    }
    // The proposal leaves the model as it was until SetPartyData is called with it.
    EXPECT_EQ(Text(1), "a..|...");
}

TEST_F(PartyDataTest, MembersAreFoundAndFiltered) {
    Own('a', {.rarity = 2});
    Own('b', {.attribute = ATTRIBUTE::WIND});
    Own('c');
    Form(2, "a", "b");
    // The second argument is the party number, not the index, and supports count as members.
    EXPECT_FALSE(model.CheckMember('b', 1));
    EXPECT_TRUE(model.CheckMember('b', 2));
    EXPECT_FALSE(model.CheckMember(*UserContainer::GetCharacter('c')));

    const auto kept =
        PartyData::FilterCharaList(UserContainer::GetCharacterList(),
                                   {{{PartyData::FilterType::Rarity, {1, 2}}, {PartyData::FilterType::Element, {3}}}});
    // Meeting one of the conditions is enough: a passes by its rarity and b by its element, while
    // c meets neither.
    EXPECT_THAT(Ids(kept, &CharacterData::CharacterId), ElementsAre('a', 'b'));
}

} // namespace
} // namespace orvane::test
