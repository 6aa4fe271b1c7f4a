/*
 * Checks what weapons and guardians report when their values come from a player's record, from the
 * master tables or from neither. The masters are loaded before the objects are built, and the
 * material count is read from the user container at the time of the question.
 */
#include "game/data/equipment/GuardianData.h"
#include "game/data/equipment/WeaponData.h"
#include "game/data/user/UserContainer.h"
#include "tests/support/Records.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

TEST(WeaponData, TakesItsSkillsFromTheRecordOrElseFromTheMaster) {
    LoadMasters(R"({"master_weapon": [{"weapon_id": 1, "weapon_skill_id_json": "[3,,x, 4]", "sale_amount": 10}],
        "master_weapon_skill": [{"weapon_skill_id": 3}, {"weapon_skill_id": 4}],
        "master_weapon_skill_detail": [{"weapon_skill_detail_id": 1, "weapon_skill_id": 4}]})");

    // Built from the master id alone. The list "[3,,x, 4]" yields two skills, as the empty and the
    // unreadable entry are dropped. With no record behind it, the new flag cannot be set and the
    // sale amount throws, although the master has one.
    WeaponData reward(1);
    reward.SetNewFlag(1);
    ASSERT_EQ(reward.SkillCount(), 2);
    EXPECT_EQ(reward.Skills()[0].WeaponSkillId(), 3);
    EXPECT_EQ(reward.Skills()[1].Details().size(), 1u);
    EXPECT_EQ(reward.NewFlag(), 0);
    EXPECT_ANY_THROW(reward.SaleAmount());

    const WeaponData owned(api::UserWeapon{.weapon_id = 1, .get_time = 86461, .sale_amount = 25});
    // A record without skills means a weapon without skills; the master's list is not used in its
    // place.
    EXPECT_EQ(owned.SkillCount(), 0);
    EXPECT_EQ(owned.SaleAmount(), 25);
    // 86461 seconds are one day and 61 seconds.
    EXPECT_EQ(owned.GetDateTime(), "1970/01/02 00:01:01");

    EXPECT_EQ(WeaponData(404).SkillCount(), 0);
}

TEST(GuardianData, SlotsFollowTheGearModes) {
    LoadMasters(R"({"master_guardian_ability": [{"guardian_ability_id": 1, "name": "accel"},
        {"guardian_ability_id": 2, "name": "charge"}, {"guardian_ability_id": 3, "name": "shield"}]})");
    const GuardianData guardian({.shield_ability_id = 3, .charge_ability_id = 2, .accel_ability_id = 1});

    for (int slot = 0; const char* name : {"accel", "charge", "shield"})
        EXPECT_EQ(guardian.GetGearAbility(slot++).Name(), name);
    EXPECT_FALSE(guardian.GetGearAbility(GuardianData::DefenseSlot).MasterData());
    EXPECT_EQ(GuardianData().GetShield(), 0);
}

TEST(GuardianData, LimitBreaksRaiseTheCapAndAllCostTheFirstRowsMaterial) {
    LoadMasters(R"({"master_guardian": [{"guardian_id": 1, "level_max": 50}, {"guardian_id": 2, "level_max": 40}],
        "master_guardian_limit_break": [
            {"guardian_limit_id": 1, "guardian_id": 1, "upper_number": 1, "upper_level_max": 10, "material_id": 7},
            {"guardian_limit_id": 2, "guardian_id": 1, "upper_number": 2, "upper_level_max": 5, "material_id": 8},
            {"guardian_limit_id": 3, "guardian_id": 1, "upper_number": 3, "upper_level_max": 1, "material_id": 8}]})");
    const GuardianData twiceBroken({.guardian_id = 1, .upper_count = 2});
    const GuardianData unbreakable({.guardian_id = 2});
    // Two breaks add the first two rows to the base: 50 + 10 + 5 = 65. The third row is not
    // reached yet.
    EXPECT_EQ(twiceBroken.LimitBreakLevelMax(), 65);
    EXPECT_EQ(unbreakable.LimitBreakLevelMax(), 40);

    UserContainer::SetUserMaterial({.user_material_id = 1, .material_id = 8, .number = 30});
    // The next break would be the third, whose row names material 8, yet only material 7 from the
    // first row is counted.
    EXPECT_EQ(twiceBroken.Orb(), 0);
    UserContainer::SetUserMaterial({.user_material_id = 2, .material_id = 7, .number = 4});
    EXPECT_EQ(twiceBroken.Orb(), 4);
    EXPECT_EQ(unbreakable.Orb(), 0);
}

} // namespace
} // namespace orvane::test
