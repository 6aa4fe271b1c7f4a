#pragma once

#include "game/data/equipment/GuardianData.h"

#include <algorithm>

namespace orvane {

// A guardian with a shield of its own, apart from any party. A party's shield is kept by `BattleParty`.
struct BattleGuardian {
    const GearAbilityData& GetGearAbility(int slot) const { return guardian->GetGearAbility(slot); }
    // Gives what is left.
    int SubShield(int damage) { return shield = std::max(shield - damage, 0); }
    bool IsShield() const { return shield > 0; }

    Shared<GuardianData> guardian;
    int shield = 0;
};

} // namespace orvane
