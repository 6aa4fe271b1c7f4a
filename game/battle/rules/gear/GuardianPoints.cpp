/*
 * Keeps a clamped gauge whose gain from attacks depends on the gear's mode.
 */
#include "game/battle/rules/gear/GuardianPoints.h"

#include "game/battle/rules/BattleContainer.h"

namespace orvane {

void GuardianPoints::SetGuardianExp(int points, int maximum) {
    max = std::max(maximum, 0);
    SetExp(points);
}

void GuardianPoints::SetExp(int points) {
    current = std::clamp(points, 0, max);
}

void GuardianPoints::AddExp(int points) {
    // Capping the gain first keeps the sum from overflowing.
    SetExp(current + std::min(points, max - current));
}

void GuardianPoints::AddForAttack(int base) {
    // A base of 5 gives 8 in Shield mode and 1 otherwise.
    AddExp(battle.gear.GetMode() == GearMode::Shield ? (base * 3 + 1) / 2 : base * 3 / 10);
}

void GuardianPoints::Begin() {
    hasBegun = true;
}

} // namespace orvane
