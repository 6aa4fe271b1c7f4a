/*
 * Holds the client's knowledge and its screens against the server's books. ExpectClientToKnowAllOf
 * compares the data row by row without touching the screen. CompareTheScreensWithTheServer first
 * computes the expected numbers with the server's own rules in OpenTheBooks, then walks from home
 * through the party and strength screens and reads the texts there. It ends with the row
 * comparison, after the server has brought the stamina up to date.
 */
#include "tests/journeys/playthrough/Reckoning.h"

#include "engine/data/Folders.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "sample/server/CharacterStats.h"
#include "sample/server/Header.h"
#include "sample/server/Rows.h"
#include "tests/journeys/playthrough/Ways.h"
#include "tests/support/Lists.h"

#include <gtest/gtest.h>

namespace orvane::test {

namespace {

// What only the server's own rules can say of a player.
struct Books {
    api::HeaderUi header;
    // The main members' attack, plus the supports' share once for each main member.
    int partyAttack = 0;
    // The main members' HP, plus the supports' share a single time.
    int partyHp = 0;
};

// Loads the tables from the content folder and reckons inside ChangeOnServer, which hands over
// both the player and the possessions that the formulas need.
Books OpenTheBooks(Journey& journey) {
    const auto tables = sample::Tables::Load(Folders::Content() / "tables").value();
    Books books;
    const std::int64_t now = journey.Server().Time();
    journey.ChangeOnServer([&](sample::Player& player, sample::Possessions owned) {
        books.header = sample::HeaderOf(player, tables, now);
        // Takes a pointer to a member of CharacterStats, so that attack and HP go through the same
        // sum. Gives the main members' total first and the supports' second.
        const auto total = [&](int sample::CharacterStats::* value) {
            const auto sum = [&](const std::vector<api::UserPartyMember>& members) {
                int all = 0;
                // A party member is just an id here. The character's row is looked up by it,
                // joined with what the character has equipped, and only then turned into stats.
                for (const api::UserPartyMember& member : members)
                    all += sample::StatsOf(tables.master, owned.Equipped(sample::RequireRow(
                                                              player.characters, &api::UserCharacter::user_character_id,
                                                              member.user_character_id))).*
                           value;
                return all;
            };
            const api::UserPartyQuest& party = player.questParties.at(0);
            return std::pair(sum(party.main_member_list), sum(party.support_member_list));
        };
        const auto [attack, supportAttack] = total(&sample::CharacterStats::attack);
        const auto [hp, supportHp] = total(&sample::CharacterStats::hp);
        // The supports lend it to each fighter.
        const int fighters = static_cast<int>(player.questParties.at(0).main_member_list.size());
        // With three main members, 3000 attack among them and a support share of 100, this gives
        // 3000 + 3 * 100 = 3300. For HP, 9000 and a share of 200 give 9200.
        books.partyAttack = attack + fighters * sample::SupportShare(supportAttack);
        books.partyHp = hp + sample::SupportShare(supportHp);
    });
    return books;
}

// A badge that is away counts nothing.
std::string Badge(std::string_view button) {
    const std::string path = fmt::format("{}/Badge/Text", button);
    return Shown(path) ? TextOf(path) : "0";
}

} // namespace

void ExpectClientToKnowAllOf(const sample::Player& player) {
    const api::HeaderUi& header = GlobalMemoryData::Player().header;
    // Compared as arrays, so that a failure prints all five values side by side. The Quartz here
    // is the free part alone.
    EXPECT_EQ((std::array{header.rank, header.exp, header.coin, header.quartz_free, header.stamina.stamina}),
              (std::array{player.rank, player.exp, player.coin, player.freeQuartz, player.stamina}));
    // The loops go through the server's rows and ask the client for each by its id, so the order
    // of the client's lists does not matter.
    for (const api::UserCharacter& character : player.characters) {
        const Shared<CharacterData> known = UserContainer::GetCharacter(character.user_character_id);
        EXPECT_EQ((std::array{known->Level(), known->Exp(), known->SupportActionId()}),
                  (std::array{character.level, character.exp, character.support_action_id}));
    }
    for (const api::UserGuardian& guardian : player.guardians) {
        const Shared<GuardianData> known = UserContainer::GetGuardian(guardian.user_guardian_id);
        EXPECT_EQ((std::array{known->GetLevel(), known->GetShield()}), (std::array{guardian.level, guardian.shield}));
    }
    // For abilities it is enough that the client knows them; no value is compared.
    for (const api::UserGuardianAbility& ability : player.abilities)
        EXPECT_TRUE(UserContainer::GetGuardianAbility(ability.user_guardian_ability_id));
    for (const api::UserMaterial& material : player.materials)
        EXPECT_EQ(UserContainer::GetUserMaterialId(material.material_id)->number, material.number);
    for (const api::UserItem& item : player.items)
        EXPECT_EQ(UserContainer::GetUserItem(item.user_item_id)->number, item.number);
    // The loops above cannot see a weapon or guardian that only the client has. The counts can,
    // and for weapons they are the whole check.
    EXPECT_EQ(UserContainer::GetWeaponList().size(), player.weapons.size());
    EXPECT_EQ(UserContainer::GetGuardianList().size(), player.guardians.size());
}

void CompareTheScreensWithTheServer(Journey& journey) {
    StepSeconds(1);
    // The books are opened once and serve the badges and the party screen, so nothing may change
    // the player on the server until those are read.
    const Books books = OpenTheBooks(journey);
    // The badges belong to the home screen and are read before leaving it.
    EXPECT_EQ(Badge("PresentButton"), std::to_string(books.header.present_count));
    EXPECT_EQ(Badge("ChallengeButton"), std::to_string(books.header.challenge_count));

    GoTo("PartyScene", "PartyButton");
    EXPECT_EQ(TextOf("CoinArea/NumText"), std::to_string(books.header.coin));
    // The screen shows free and paid Quartz as one number.
    EXPECT_EQ(TextOf("JewelArea/NumText"), std::to_string(books.header.quartz_free + books.header.quartz_charge));
    EXPECT_EQ(TextOf("StaminaArea/NumText"),
              fmt::format("{}/{}", books.header.stamina.stamina, books.header.stamina.stamina_max));
    // The party screen shows the first party, the one that OpenTheBooks adds up.
    EXPECT_EQ(TextOf("PartyInfoPanel/TotalAttackValue"), std::to_string(books.partyAttack));
    EXPECT_EQ(TextOf("PartyInfoPanel/HpValue"), std::to_string(books.partyHp));
    GoHome();

    GoTo("StrengthScene", "CharacterStrengthButton");
    Tap("WeaponTab");
    // Asks the server again here, as the books hold no count of weapons.
    EXPECT_EQ(TextOf("PossessionNumber"), std::to_string(journey.OnServer().weapons.size()));
    GoHome();
    journey.ChangeOnServer([](auto&, sample::Possessions owned) { owned.AddStamina(0); }); // Counts what has come back.
    ExpectClientToKnowAllOf(journey.OnServer());
}

} // namespace orvane::test
