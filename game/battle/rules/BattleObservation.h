#pragma once

#include <cstdint>

namespace orvane {

// What one unit, or a party as a whole, has done and suffered in a battle.
struct BattleObservation {
    std::int64_t totalDamage = 0;
    std::int64_t receivedDamage = 0;
    std::int64_t totalCureValue = 0;
    int inflictBuffNum = 0;
    int inflictDebuffNum = 0;
    int removalBuffNum = 0;
    int removalDebuffNum = 0;
    int specialAttackNum = 0;
    int inflictHealNum = 0;
    int actionCount = 0;
    int clockBreakCount = 0;
};

} // namespace orvane
