#pragma once

#include "game/screens/arena/Grades.h"
#include "game/server/CommonConstant.h"
#include "game/server/records/PvpRecords.h"

namespace orvane {

// What the server has said of the player for this visit of the arena. All panels of the top screen share one.
struct ArenaStanding {
    bool IsLegend() const { return top.grade == CommonConstant::GRADE_PVP::LEGEND; }
    std::int64_t PointsToNextGrade() const { return GetRequiredPointForNextRank(top.grade, top.grade_point); }

    api::PvpTop top;         // Its challenge points are replaced when the player buys them back.
    api::UserGradePvp grade; // Asked for only for a legend.
};

} // namespace orvane
