#pragma once

#include "game/battle/rules/actions/EnemyActionAI.h"

#include <map>

namespace orvane {

// Draws a co-op enemy's actions. Its pattern has one set of rows for each band of member counts, and it uses the set
// of the present count. The uses of a limited row are counted for this enemy and this battle alone.
class MultiEnemyActionAI {
public:
    explicit MultiEnemyActionAI(int aiPatternId) : aiPatternId(aiPatternId) {}

    // Where no band holds the count, both log an error: the enemy then makes one normal attack a turn.
    int GetActionNumber(int hpPercent, int memberCount) const;
    std::optional<EnemyAction> GetNextAction(int hpPercent, int memberCount);

private:
    int aiPatternId;
    std::map<int, EnemyActionAI> byActionPattern;
    const EnemyActionAI* last = nullptr;
};

} // namespace orvane
