#pragma once

#include "sample/server/arena/Standing.h"

namespace orvane::sample {

// The legends of one period, the best first; equal points share a place. Beside the players there are the legends of
// tables/arena_legend.tsv, whose points grow as the period goes by. Only the players who are shown are read.
class LegendRanking {
public:
    LegendRanking(Call& call, Period period);

    std::vector<api::UserRanking> Top() const;
    // The part around the caller, or the top for a caller who is not in it.
    std::vector<api::UserRanking> AroundCaller() const;
    // 0 for a caller who is not in it.
    int CallersPlace() const;
    // Of the rewards, from 0 for the best hundredth to 7.
    int CallersZone() const;

private:
    void AddCaller();
    void AddOtherPlayers();
    void AddDistantLegends();
    std::vector<api::UserRanking> From(std::ptrdiff_t first) const;

    Call& call;
    Period period;
    std::vector<api::UserRanking> rows; // Those of other players have no names yet.
};

// Rewards each period that is over and in which the caller had a score, once. Gives the last of them, or no rank.
api::RankingResult ClosePeriods(Call& call);

} // namespace orvane::sample
