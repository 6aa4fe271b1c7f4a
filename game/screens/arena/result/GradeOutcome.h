#pragma once

#include "game/screens/arena/Grades.h"
#include "game/server/records/ResultRecords.h"

namespace orvane {

// What an attack has done to the player's grade, as the result's widgets need it.
struct GradeOutcome {
    static GradeOutcome Of(const api::PvpResult& result);

    enum class Direction { Level, Up, Down };

    Direction direction = Direction::Level;
    bool hasPopup = false;
    RankBadge before = RankBadge::Rookie;
    RankBadge first = RankBadge::Rookie; // On the panel, until the popup has been shown.
    RankBadge after = RankBadge::Rookie;

    std::int64_t gained = 0; // Below 0 for a loss.
    std::int64_t points = 0;
    std::int64_t span = 0;          // Points from this grade to the next.
    std::int64_t nextThreshold = 0; // Points at which the next grade is reached.
    std::int64_t legendRank = 0;
};

} // namespace orvane
