// The client's models over the sample game: what a battle or a screen will read of them must be there.

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/master/IdList.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/party/PartyData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/server/requests/CharacterRequests.h"
#include "game/server/requests/GuardianRequests.h"
#include "game/server/requests/MasterRequests.h"
#include "game/server/requests/PartyRequests.h"
#include "game/server/requests/WeaponRequests.h"
#include "tests/sample/server/ServerClient.h"

namespace orvane::test {
namespace {

using Masters = MasterContainer;

// Fetches the master tables from the sample's server for every test and hands them to the
// container from which the models read. The tests walk through the rows in tables and look at each
// through its model.
class SampleModels : public SampleServerTest {
protected:
    SampleModels() : tables(client.Ask(api::MasterGetRequest{}).master_pack) { Masters::SetMasterPack(tables); }

    api::MasterPack tables;
};

// The status formulas take the one buff whose id is the group's, the battle all of the group.
void ExpectBuffs(int group) {
    EXPECT_TRUE(Masters::GetBuffMaster(group)) << "buff " << group;
    EXPECT_FALSE(Masters::GetBuffMasters(group).empty()) << "buff group " << group;
}

void ExpectAbilities(const CharacterData& character) {
    for (int slot = 0; slot < CharacterData::skillSlots; ++slot) {
        // A skill slot may be empty and is then passed over. The special attacks, the support
        // action and the leader skill below are used without asking, so each character must have
        // them.
        if (const auto skill = character.GetCharacterSkill(slot)) {
            EXPECT_NE(skill->Name(), "");
            ExpectBuffs(skill->BuffGroupId());
        }
    }
    for (int slot = 0; slot < 4; ++slot) EXPECT_GT(character.GetSpecialAttack(slot)->DetailCount(), 0) << slot;
    EXPECT_GT(character.SupportAction()->DetailCount(), 0);
    ExpectBuffs(character.LeaderSkill()->BuffGroupId());
}

TEST_F(SampleModels, EveryCharacterIsCompleteAndGrowsToItsMaximum) {
    // An empty table would let the loop pass without having checked a single row. The other tests
    // over a table begin the same way.
    ASSERT_FALSE(tables.master_character.empty());
    for (const auto& row : tables.master_character) {
        SCOPED_TRACE(row.defined_name);
        const CharacterData character(Masters::GetCharacterMaster(row.character_id));
        ExpectAbilities(character);
        EXPECT_TRUE(character.CharacterType());
        EXPECT_NE(character.WorldName(), "");
        EXPECT_FALSE(Masters::GetCharacterVoiceMasters(row.character_id).empty());
        EXPECT_FALSE(Masters::GetCharacterLimitBreakDefaultMasterList(row.rarity).empty());

        // Starts at 2 because each level is compared with the one below. The experience needed
        // must rise with every step; two equal levels fail.
        for (int level = 2; level <= row.level_max; ++level)
            EXPECT_GT(character.GetLevelUpNeedExp(level), character.GetLevelUpNeedExp(level - 1)) << level;
        // Growing from the first value to the last level must land on the maximum exactly, so a
        // formula that rounds down by 1 is noticed here.
        EXPECT_EQ(character.GetHp(row.level_max, row.hp), row.hp_max);
        EXPECT_EQ(character.GetAttack(row.level_max, row.attack), row.attack_max);
        EXPECT_EQ(character.GetSpeed(row.level_max, row.speed), row.speed_max);
    }
}

TEST_F(SampleModels, EveryLevelThatCanBeBoughtHasAnEffect) {
    // Goes through what is on sale and not through what exists: a level with a price but no buffs
    // or details would be bought for nothing.
    for (const auto& step : tables.master_skill_enhance)
        ExpectBuffs(CharacterSkillData({.skill_id = step.skill_id, .level = step.level}).BuffGroupId());
    for (const auto& step : tables.master_special_attack_enhance)
        EXPECT_FALSE(Masters::GetSpecialAttackDetailMasters(step.special_attack_id, step.level).empty())
            << step.special_attack_enhance_id;
}

TEST_F(SampleModels, EveryWeaponHasTheSkillsThatItLists) {
    ASSERT_FALSE(tables.master_weapon.empty());
    for (const auto& row : tables.master_weapon) {
        SCOPED_TRACE(row.defined_name);
        const WeaponData weapon(row.weapon_id);
        // An id without a matching skill would make the model's list shorter than the row's, say
        // one skill for two ids.
        EXPECT_EQ(weapon.Skills().size(), ParseIdList(row.weapon_skill_id_json).size());
        for (const WeaponSkillData& skill : weapon.Skills()) {
            EXPECT_NE(skill.Name(), "");
            // A skill without details makes at(0) throw, and the test fails instead of reading
            // past the end.
            ExpectBuffs(skill.Details().at(0)->buff_group_id);
        }
    }
}

TEST_F(SampleModels, EveryGuardianHasAnAbilityForEachGearAndCanReachItsLastCap) {
    ASSERT_FALSE(tables.master_guardian.empty());
    for (const auto& row : tables.master_guardian) {
        SCOPED_TRACE(row.defined_name);
        // Built like a player's guardian whose limit was broken as often as the row allows, so
        // that LimitBreakLevelMax gives the last cap and the loop over the levels covers them all.
        const GuardianData guardian({.guardian_id = row.guardian_id,
                                     .shield_ability_id = row.shield_ability_id,
                                     .charge_ability_id = row.charge_ability_id,
                                     .accel_ability_id = row.accel_ability_id,
                                     .upper_count = row.upper_limit});
        for (int slot = 0; slot < GuardianData::DefenseSlot; ++slot) {
            // The slots count from 0 and the modes from 1, so slot 0 must hold the ability of mode
            // 1. A row with its ability ids swapped fails here.
            EXPECT_EQ(guardian.GetGearAbility(slot).Mode(), slot + 1);
            ExpectBuffs(guardian.GetGearAbility(slot).BuffGroupId());
        }
        EXPECT_NE(guardian.WorldName(), "");
        // Each level up to the cap needs a growth row of its own; a gap in the middle is reported
        // with its level.
        for (int level = 1; level <= guardian.LimitBreakLevelMax(); ++level)
            EXPECT_TRUE(Masters::GetGuardianGrowthMasterGroupIdAndLevel(row.growth_group_id, level)) << level;
    }
}

TEST_F(SampleModels, EveryEnemyKnowsWhatToDo) {
    ASSERT_FALSE(tables.master_enemy.empty());
    for (const auto& row : tables.master_enemy) {
        SCOPED_TRACE(row.defined_name);
        const CharacterData enemy(Masters::GetEnemyMaster(row.enemy_id));
        EXPECT_TRUE(enemy.CharacterType());
        // An enemy needs both patterns, one for the number of its actions and one for the choice
        // among them. Each leads into a table of its own.
        EXPECT_FALSE(Masters::GetEnemyActionNumberMasterList(enemy.NumberPatternId()).empty());
        EXPECT_FALSE(Masters::GetEnemyAiMasterList(enemy.ActionPatternId()).empty());
    }
}

TEST_F(SampleModels, ANewPlayerHasAPartyThatCanFight) {
    GlobalMemoryData::Player().userId = client.userId;
    for (const auto& record : client.Ask(api::CharacterGetRequest{}).characters) UserContainer::SetCharacter(record);
    for (const auto& record : client.Ask(api::GuardianGetRequest{}).user_guardian) UserContainer::SetGuardian(record);
    const auto weapons = client.Ask(api::WeaponGetRequest{}).user_weapon;
    for (const auto& record : weapons) UserContainer::SetWeapon(record);
    // The party goes in last, after the characters, guardians and weapons it is made of. A new
    // player without a party makes at(0) throw.
    UserContainer::SetParty(client.Ask(api::PartyGetRequest{}).user_party_quest.at(0));

    EXPECT_EQ(UserContainer::GetWeaponList().size(), weapons.size());
    for (const auto& character : UserContainer::GetCharacterList()) ExpectAbilities(*character);
    const auto party = UserContainer::GetParty(1);
    EXPECT_GT(party->guardian->GetShield(), 0);
    // Server and client each work out the totals for the same party. If one of them changes its
    // formula alone, the two numbers part here.
    const api::PlayerParty profile = client.Ask(api::PlayerGetRequest{}).player_party;
    EXPECT_EQ(profile.total_hp, PartyData::GetTotalHP(*party));
    EXPECT_EQ(profile.total_attack, PartyData::GetTotalAttack(*party));
}

} // namespace
} // namespace orvane::test
