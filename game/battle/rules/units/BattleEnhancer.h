#pragma once

#include "engine/base/Shared.h"
#include "game/battle/rules/units/Enhance.h"

#include <span>

namespace orvane {

class BattleContainer;
class GearAbilityData;
class LeaderSkillData;
namespace api {
struct BuffEffect;
}

// Gives enhances to whole sides: skills at the start, then gear abilities, items, stamps and yells.
//
//     BattleEnhancer(battle).UseCureItem();
class BattleEnhancer {
public:
    explicit BattleEnhancer(BattleContainer& battle) : battle(battle) {}

    // Before the units' values are worked out. `side` is the leader's; an absent skill does nothing.
    void AddLeaderSkill(const Shared<const LeaderSkillData>& skill, BattleSide side);
    void MemberSkillSetUp();
    void SetStageBuff(std::span<const api::BuffEffect> buffs);

    // The player's replaces the one of the last mode; the defender's serves the defenders for the whole battle.
    void ApplyGearAbility(const GearAbilityData* ability);
    void ApplyEnemyGearAbility(const GearAbilityData& ability);

    // Items: ten percent more of `DamageRatio` or `SpeedRatio`, or a tenth of the party's HP.
    void AddStageItemBuff(EnhanceParameter::ParameterType type);
    void UseCureItem();
    // In co-op.
    void AddStampBuff(int stampId);
    void AddYellBuff(EnhanceParameter::ParameterType type, int value);

    // A party that rises again has lost its timed buffs and those of items.
    void BattleContinue();
    // No caller yet. For developers: one at random for each unit of the side.
    void AddDebugBuff(BattleSide side, bool isDebuff);

private:
    BattleContainer& battle;
};

} // namespace orvane
