/*
 * Keeps one side's HP, shield and gathered damage. `InitHp` sets them up, `EntryDamage` only adds
 * to the pool, and `ExecuteHp` later takes the pool off in one go.
 */
#include "game/battle/rules/BattleParty.h"

#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/BattleRule.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"

namespace orvane {

Shared<const LeaderSkillData> BattleParty::GetLeaderSkill() const {
    return mainMembers.empty() ? nullptr : mainMembers.front()->LeaderSkill();
}

Shared<const LeaderSkillData> BattleParty::GetHelperSkill() const {
    return helper ? helper->LeaderSkill() : nullptr;
}

bool BattleParty::HasGuardian() const {
    return guardian && guardian->GetGuardianData();
}

void BattleParty::InitHp(int hp, int max) {
    maxTotalHp = std::max(max, 0);
    // Needs the maximum from the line above: 120 of 100 becomes 100.
    totalHp = std::clamp(hp, 0, maxTotalHp);
    maxShield = nowShield = guardian ? std::max(guardian->GetShield(), 0) : 0;
    poolDamage = 0; // What hit a fallen party must not hit it again when it has risen.
}

bool BattleParty::EntryDamage(int damage) {
    // Added as doubles, so that two large values cannot overflow an int.
    poolDamage = BattleRule::ToInt(static_cast<double>(poolDamage) + damage);
    // With 100 HP, a pool of 60 answers true; another 40 answers false, since nothing would be
    // left.
    return totalHp > poolDamage;
}

bool BattleParty::ExecuteHp(bool isConclusion) {
    // Once decided, HP and pool both stay untouched.
    if (isConclusion) return IsAlive();
    battle.AddBulletDamage(poolDamage);
    totalHp = std::max(totalHp - std::exchange(poolDamage, 0), 0);
    return IsAlive();
}

// At 90 of 100, a cure of 30 adds 10.
void BattleParty::Cure(int hp) {
    // A support member's healing may land after the fall, which only a continue undoes.
    if (IsAlive()) totalHp += std::min(hp, maxTotalHp - totalHp);
}

float BattleParty::ShieldRatio() const {
    return maxShield > 0 ? static_cast<float>(nowShield) / static_cast<float>(maxShield) : 0;
}

int BattleParty::Absorb(int damage) {
    // A shield of 50 takes 50 of 80 damage; the other 30 is left to the caller.
    const int taken = std::min(damage, nowShield);
    nowShield -= taken;
    return taken;
}

} // namespace orvane
