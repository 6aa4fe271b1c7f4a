/*
 * Checks what a player owns and how it changes: characters, weapons, guardians, skills, parties,
 * items and stamina. Most tests send requests to a server and compare the answers with the amounts
 * in the tables; refusals are checked both by their code and by what stays unspent. The last two
 * work below that level, on a Possessions object over tables they have changed or built
 * themselves, because the content does not offer the case they need.
 */
#include "sample/server/Possessions.h"
#include "game/server/requests/CharacterRequests.h"
#include "game/server/requests/GuardianRequests.h"
#include "game/server/requests/ItemRequests.h"
#include "game/server/requests/PartyRequests.h"
#include "game/server/requests/WeaponRequests.h"
#include "tests/sample/server/SampleCallTest.h"
#include "tests/sample/server/ServerClient.h"

namespace orvane::test {
namespace {

using namespace api;
using CommonConstant::ERROR_CODE;
using CommonConstant::RESOURCE_TYPE;

class SamplePossessions : public SampleServerTest {
protected:
    std::vector<UserCharacter> Characters() { return client.Ask(CharacterGetRequest{}).characters; }
    void GiveMaterial(int id, int number) { server.Give(client.userId, RESOURCE_TYPE::MATERIAL, id, number); }

    // These members are filled in while the fixture is constructed, before SetUp and the test
    // body, so the client must be usable once the base class is built. They are snapshots and do
    // not follow later changes; a test that needs the present state has to ask again.
    const UserCharacter tika = Characters().at(0);
    const std::int64_t guardian = client.Ask(GuardianGetRequest{}).user_guardian.at(0).user_guardian_id;
    const std::vector<UserWeapon> weapons = client.Ask(WeaponGetRequest{}).user_weapon; // A sword, an axe ...
};

TEST_F(SamplePossessions, ExperienceRaisesACharacterUpToItsHighestLevel) {
    // Three pieces of 100 give 300 experience. An entry with the number 0 is accepted and changes
    // nothing.
    const auto fed = client.Ask(CharacterAddExpRequest{{tika.user_character_id, {{1001, 3}, {1002, 0}}}});
    EXPECT_EQ(fed.character.exp, 300);
    EXPECT_EQ(fed.character.level, 3); // Level 3 takes 240, level 4 takes 420.
    EXPECT_EQ(fed.user_material.at(0).number, 7);

    GiveMaterial(1003, 100);
    // Far more than is needed, so experience stops at what level 40 takes. Once there, even a
    // single piece is refused, so none is wasted.
    const auto full = client.Ask(CharacterAddExpRequest{{tika.user_character_id, {{1003, 99}}}}).character;
    EXPECT_EQ(full.level, 40);
    EXPECT_EQ(full.exp, 33540);
    EXPECT_GT(client.Refusal(CharacterAddExpRequest{{tika.user_character_id, {{1003, 1}}}}), 0);
}

TEST_F(SamplePossessions, AVoiceWaitsForItsCharacter) {
    constexpr int lune = 1052, voice = 105203;
    // The voice comes before its character, so it has to be kept until the character arrives and
    // must then be listed exactly once.
    server.Give(client.userId, RESOURCE_TYPE::CHARACTER_VOICE, voice);
    server.Give(client.userId, RESOURCE_TYPE::CHARACTER, lune);
    const std::vector<UserCharacterVoice> voices = Characters().back().voice_list;
    EXPECT_EQ(std::ranges::count(voices, voice, &UserCharacterVoice::character_voice_id), 1);
}

TEST_F(SamplePossessions, ARefusedCallSpendsNothing) {
    ServerClient other(server.Port(), "other");
    other.Login();
    // Both accounts are recorded, since a call by one could also change the other. The same text
    // at the end proves that no refused call left half its work behind.
    const std::string before = client.Belongings() + other.Belongings();
    const std::int64_t id = tika.user_character_id;
    const std::int64_t sword = weapons.at(0).user_weapon_id;

    // There are 10 pieces, so either entry could be paid alone. Only the sum of 12 is too much,
    // which means entries for the same material must be added up before the check.
    EXPECT_EQ(client.Refusal(CharacterAddExpRequest{{id, {{1001, 6}, {1001, 6}}}}), ERROR_CODE::SHORT_MATERIAL);
    // The first entry is valid, but it must not be spent when the second turns out to be negative.
    EXPECT_GT(client.Refusal(CharacterAddExpRequest{{id, {{1002, 2}, {1001, -1}}}}), 0);
    // This material feeds guardians, not characters.
    EXPECT_GT(client.Refusal(CharacterAddExpRequest{{id, {{3001, 1}}}}), 0);
    EXPECT_GT(client.Refusal(CharacterLimitBreakRequest{{.user_character_id = id, .material_id = 2001, .number = 0}}),
              0);
    // The same material is accepted for slot 3; slot 4 is the fault here.
    EXPECT_GT(
        client.Refusal(CharacterEditSkillRequest{{.user_character_id = id, .slot_number = 4, .material_id = 8003}}), 0);
    // The character may carry the sword but not the axe.
    EXPECT_GT(client.Refusal(CharacterEquipWeaponRequest{{id, weapons.at(1).user_weapon_id}}), 0);
    // Selling one sword twice would pay for it twice.
    EXPECT_GT(client.Refusal(WeaponSaleRequest{{{sword, sword}}}), 0);
    EXPECT_GT(
        client.Refusal(PartyUpdateRequest{
            {.type = 1, .party_no = 2, .member = {.main1_user_character_id = id, .main2_user_character_id = id}}}),
        0);
    EXPECT_GT(client.Refusal(PartyUpdateRequest{{.type = 1, .party_no = 6, .member = {.main1_user_character_id = id}}}),
              0);
    // The guardian has not grown enough to know this ability yet.
    EXPECT_GT(
        client.Refusal(GuardianEquipAbilityRequest{{.guardian_id = 1, .guardian_ability_id = 15, .equip_type = 0}}), 0);
    EXPECT_GT(client.Refusal(PlayerChangeFavoriteCharacterRequest{{1052}}), 0);

    // From here on the other player names things that belong to the first. Each id exists, so only
    // the check of the owner can refuse it.
    EXPECT_GT(other.Refusal(CharacterAddExpRequest{{id, {{1001, 1}}}}), 0);
    EXPECT_GT(other.Refusal(CharacterEnhanceSkillRequest{{tika.skills.at(0).user_skill_id}}), 0);
    EXPECT_GT(other.Refusal(CharacterGetRequest{{.user_id = client.userId}}), 0);
    EXPECT_GT(other.Refusal(GuardianAddExpRequest{{guardian, {{3001, 1}}}}), 0);
    EXPECT_GT(other.Refusal(WeaponSaleRequest{{{sword}}}), 0);
    EXPECT_GT(other.Refusal(PartyUpdateRequest{{.type = 1, .party_no = 1, .member = {.main1_user_character_id = id}}}),
              0);
    EXPECT_EQ(client.Belongings() + other.Belongings(), before);
}

TEST_F(SamplePossessions, SkillsAreGivenAndRaisedAtTheTablesPrice) {
    const auto given = client
                           .Ask(CharacterEditSkillRequest{
                               {.user_character_id = tika.user_character_id, .slot_number = 3, .material_id = 8003}})
                           .character.skills.back();
    EXPECT_EQ(given.slot_number, 3);
    EXPECT_EQ(given.skill_id, 3);
    EXPECT_EQ(client.Ask(CharacterEnhanceSkillRequest{{given.user_skill_id}}).user_skill.level, 2);
    // The material covers one raise and no more, so the second fails for lack of it.
    EXPECT_EQ(client.Refusal(CharacterEnhanceSkillRequest{{given.user_skill_id}}), ERROR_CODE::SHORT_MATERIAL);

    GiveMaterial(6001, 10);
    const CharacterEnhanceSpecialAttackRequest enhance{{tika.special_attacks.at(0).user_special_attack_id}};
    client.Ask(enhance);
    EXPECT_EQ(client.Ask(enhance).user_material.at(0).number, 4);
    // There are still 4 pieces left, so the refusal is not about material: level 3 is the highest.
    EXPECT_EQ(client.Refusal(enhance), ERROR_CODE::FAILED);
    EXPECT_EQ(Characters().at(0).special_attacks.at(0).level, 3);
}

TEST_F(SamplePossessions, ADuplicateCharacterPaysForOneOfFourLimitBreaks) {
    // Five duplicates for four breaks: the fifth makes sure that the last refusal comes from the
    // limit and not from want of material.
    server.Give(client.userId, RESOURCE_TYPE::CHARACTER, tika.character_id, 5);
    const CharacterLimitBreakRequest limitBreak{
        {.user_character_id = tika.user_character_id, .material_id = 2001, .number = 10}};
    for (int count = 1; count <= 4; ++count) EXPECT_EQ(client.Ask(limitBreak).character.upper_count, count);
    EXPECT_EQ(client.Refusal(limitBreak), ERROR_CODE::FAILED);
}

TEST_F(SamplePossessions, AGuardianLearnsAsItGrowsAndBreaksSeveralLimitsAtOnce) {
    GiveMaterial(3003, 20);
    GiveMaterial(4001, 5);
    const GuardianAddExpRequest feed{{guardian, {{3003, 10}}}};
    EXPECT_EQ(client.Ask(feed).user_guardian.level, 10);

    // The number must fit whole breaks exactly. Of 4 pieces, 1 and 2 pay for two breaks and the
    // one left over does not reach the 3 of the next. So 4 is refused although 5 are owned, and 3
    // gives an upper_count of 2.
    EXPECT_GT(
        client.Refusal(GuardianLimitBreakRequest{{.user_guardian_id = guardian, .material_id = 4001, .number = 4}}),
        0); // The breaks cost 1, 2 and 3.
    EXPECT_EQ(client.Ask(GuardianLimitBreakRequest{{.user_guardian_id = guardian, .material_id = 4001, .number = 3}})
                  .user_guardian.upper_count,
              2);
    // The same feed as before now leads to level 20, because the breaks have raised the limit.
    const auto grown = client.Ask(feed);
    EXPECT_EQ(grown.user_guardian.level, 20);
    // Level 1 has a shield of 600 and each of the 19 levels above it adds 30, which makes 1170.
    EXPECT_EQ(grown.user_guardian.shield, 600 + 19 * 30);
    EXPECT_EQ(grown.user_guardian_ability.size(), 1u); // Only that of level 15.

    // equip_type chooses the place: 0 fills accel_ability_id and 1 fills defense_ability_id.
    EXPECT_EQ(client.Ask(GuardianEquipAbilityRequest{{.guardian_id = 1, .guardian_ability_id = 15, .equip_type = 0}})
                  .user_guardian.accel_ability_id,
              15);
    EXPECT_EQ(client.Ask(GuardianEquipAbilityRequest{{.guardian_id = 1, .guardian_ability_id = 14, .equip_type = 1}})
                  .user_guardian.defense_ability_id,
              14);
}

TEST_F(SamplePossessions, EquippingTellsWhatWasTakenFromWhom) {
    server.Give(client.userId, RESOURCE_TYPE::CHARACTER, 1051);
    // A second sword of the same kind has its own user_weapon_id, and that id is what equipping
    // goes by.
    server.Give(client.userId, RESOURCE_TYPE::WEAPON, 1);
    const std::int64_t lune = Characters().back().user_character_id;
    const std::int64_t first = weapons.at(0).user_weapon_id;
    const std::int64_t second = client.Ask(WeaponGetRequest{}).user_weapon.back().user_weapon_id;
    client.Ask(CharacterEquipWeaponRequest{{tika.user_character_id, first}});
    client.Ask(CharacterEquipWeaponRequest{{lune, second}});

    // Two things come loose at once: the new character drops its second sword, and tika loses the
    // first. The answer has to name both, so that a client can update both characters.
    const auto swap = client.Ask(CharacterEquipWeaponRequest{{lune, first}});
    EXPECT_EQ(swap.user_character.weapon.user_weapon_id, first);
    EXPECT_EQ(swap.detached_user_weapon.user_weapon_id, second);
    EXPECT_EQ(swap.detached_user_character.user_character_id, tika.user_character_id);
    EXPECT_EQ(Characters().at(0).weapon.user_weapon_id, 0);
    // A weapon that somebody wears cannot be sold.
    EXPECT_GT(client.Refusal(WeaponSaleRequest{{{first}}}), 0);
}

TEST_F(SamplePossessions, WeaponsAreSoldUnlessLockedAndRoomCostsQuartz) {
    const WeaponSaleRequest sale{{{weapons.at(0).user_weapon_id, weapons.at(1).user_weapon_id}}};
    const WeaponLockRequest toggle{{weapons.at(1).user_weapon_id}};
    client.Ask(toggle);
    // One locked weapon stops the whole sale. The other one is not sold either, or the same
    // request could not succeed after the second toggle.
    EXPECT_GT(client.Refusal(sale), 0);
    client.Ask(toggle);
    // The two weapons bring 400 coins on top of the first 5000.
    EXPECT_EQ(client.Ask(sale).coin, 5400);

    // The 50 quartz of a new account lasts for five purchases. Each adds 5 places, from 100 to
    // 125.
    for (int count = 0; count < 5; ++count) client.Ask(WeaponBuyPossessionRequest{});
    EXPECT_EQ(client.Refusal(WeaponBuyPossessionRequest{}), ERROR_CODE::SHORT_CURRENCY);
    const auto left = client.Ask(WeaponGetRequest{});
    EXPECT_EQ(left.upper_limit, 125);
    EXPECT_EQ(left.user_weapon.size(), weapons.size() - 2);
}

TEST_F(SamplePossessions, AMemberLeavesItsOldPartyOfTheSameKind) {
    client.Ask(PartyUpdateRequest{
        {.type = 1,
         .party_no = 2,
         .member = {.main1_user_character_id = tika.user_character_id, .user_guardian_id = guardian}}});
    // The character and the guardian both leave quest party 1, so it has two members and no
    // guardian. Parties of the other kind are separate and keep all three.
    const auto parties = client.Ask(PartyGetRequest{});
    EXPECT_EQ(parties.user_party_quest.at(0).main_member_list.size(), 2u);
    EXPECT_EQ(parties.user_party_quest.at(0).user_guardian_id, 0);
    EXPECT_EQ(parties.user_party_quest.at(1).main_member_list.at(0).character_id, tika.character_id);
    EXPECT_EQ(parties.user_party_pvp.at(0).main_member_list.size(), 3u);
    EXPECT_EQ(Characters().at(0).quest_party_no, 2);

    // An empty member list clears the party. The character is then in no quest party, but still in
    // its pvp party.
    client.Ask(PartyUpdateRequest{{.type = 1, .party_no = 2, .member = {}}});
    EXPECT_EQ(Characters().at(0).quest_party_no, 0);
    EXPECT_EQ(Characters().at(0).pvp_party_no, 1);
}

TEST_F(SamplePossessions, APotionFillsTheStamina) {
    // Leaves 2 of 20 points, so that the potions have something to fill.
    server.Change(client.userId, [](sample::Player&, sample::Possessions owned) { owned.AddStamina(-18); });
    const std::int64_t potion = client.Ask(ItemGetRequest{}).user_item.at(0).user_item_id;
    EXPECT_EQ(client.Ask(ItemUseRequest{{potion, 2}}).user_item.number, 1);
    // Three potions less two leave one, so asking for two again is refused.
    EXPECT_GT(client.Refusal(ItemUseRequest{{potion, 2}}), 0);
    EXPECT_EQ(client.HeaderBar().stamina.stamina, 20);
}

TEST(SampleStamina, ComesBackAPointEveryThreeMinutesUpToTheMaximum) {
    sample::Tables tables;
    // A single rank with a maximum of 20 is all the table data this calculation needs.
    tables.lists[&sample::ranks] =
        std::make_shared<std::vector<sample::RankRow>>(1, sample::RankRow{.rank = 1, .stamina_max = 20});
    sample::Player player{.stamina = 5, .staminaTime = 1000};
    // Each row holds the time, the points and the new base time. At 900 the clock is before the
    // base and nothing changes; 179 seconds are one short of a point. At 1400 the 400 seconds give
    // two points, and the base moves by 360 to 1360, so the other 40 still count. At 9000 the
    // maximum is reached and the base is the present time.
    for (const auto [now, points, since] :
         {std::array{900, 5, 1000}, {1179, 5, 1000}, {1400, 7, 1360}, {9000, 20, 9000}}) {
        const Stamina stamina = sample::Possessions(player, tables, now).Stamina();
        EXPECT_EQ(stamina.stamina, points) << now;
        EXPECT_EQ(stamina.stamina_base_time, since) << now;
    }
}

using SampleGuardians = SampleCallTest;

TEST_F(SampleGuardians, TwoMayTeachTheSameAbility) {
    const int shared = call.player.abilities.at(0).guardian_ability_id;
    sample::Tables changed = tables;
    // RequireRow gives a reference, so this changes the row inside the copied tables. The
    // fixture's own tables stay as they are.
    sample::RequireRow(changed.master.master_guardian, &CacheMasterGuardian::guardian_id, 2).accel_ability_id = shared;
    sample::Possessions(call.player, changed, call.now)
        .Receive({.type = RESOURCE_TYPE::GUARDIAN, .id = 2, .number = 1});
    for (const int guardian : {1, 2}) {
        const GuardianEquipAbilityRequest equip{{.guardian_id = guardian,
                                                 .guardian_ability_id = shared,
                                                 .equip_type = CommonConstant::GUARDIAN_ABILITY_EQUIP_TYPE::BATTLE}};
        // Runs the handler of the route directly, without a connection. The ability has to be
        // found for each guardian and not just for the first one that teaches it.
        EXPECT_NO_THROW(sample::Routes::Find(equip.path)->answer(call, ToJson(equip.param))) << guardian;
    }
}

} // namespace
} // namespace orvane::test
