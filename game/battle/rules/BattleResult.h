#pragma once

#include <map>

namespace orvane {

// How a battle stood when it ended.
struct BattleResult {
    enum class EndState { Win, Lose, Escape };

    EndState endState = EndState::Win;
    float invincibleTime = 0; // Seconds left.
    int partyHp = 0;
    std::map<int, int> enemyHps; // By slot number, the fallen too.
};

} // namespace orvane
