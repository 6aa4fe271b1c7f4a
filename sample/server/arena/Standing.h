#pragma once

// Where a player stands in the arena. Grade points lead up the grades of master_grade_pvp. From Gold B to Platinum A a
// player can fall again, a grade at a time; below, the points stop at the grade's threshold. A legend stays one, and
// collects legend points instead, which count for one ranking period.

#include "game/server/records/PvpRecords.h"
#include "sample/server/Call.h"
#include "sample/server/JapanTime.h"

namespace orvane::sample {

using Period = Week;

struct Standing {
    static constexpr std::string_view area = "arenaStanding";

    struct Score {
        int period = 0;
        int points = 0;
        bool isRewarded = false;
    };

    bool IsLegend() const { return grade == CommonConstant::GRADE_PVP::LEGEND; }
    // What the screens show: the grade points, or a legend's points of that period.
    int ShownPoints(Period period) const;
    // When the last period ended whose rewards the player has; 0 for none.
    std::int64_t RewardedUntil(Period present) const;
    // If the clock was ahead, what was won then counts as won now.
    void LeaveTheFuture(Period present);

    int grade = CommonConstant::GRADE_PVP::ROOKIE;
    int points = 0;
    int bestGrade = CommonConstant::GRADE_PVP::ROOKIE; // Each grade is rewarded once.
    std::vector<Score> scores;                         // A legend's latest periods, the oldest first.
    int forgottenUntil = 0;                            // The last period whose score is no longer kept.
    api::PvpNotify report;                             // Of the defences since the last visit.
};

// The neighbours stand where tables/arena_neighbour.tsv puts them, whatever they win or lose.
Standing StandingOf(const Tables& tables, const Player& player);

// Counted from Rookie, which is 0.
int StepOf(const api::MasterPack& master, int grade);
// How many points lie between that grade and the next; 0 for the last.
std::int64_t SpanOf(const api::MasterPack& master, int grade);

// Adds them, or takes them away. A grade that is reached for the first time sends its reward to the present box.
api::GradeChange AddPoints(const Call& call, Player& player, int points);

} // namespace orvane::sample
