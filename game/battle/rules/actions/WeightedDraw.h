#pragma once

#include "engine/base/Random.h"
#include "game/battle/rules/BattleRule.h"

#include <algorithm>
#include <ranges>

namespace orvane {

// The first candidate at which the weights, added up in order, exceed `drawn`; null when they never do.
template <class Candidates> auto* PickByWeight(Candidates& candidates, int drawn, auto weightOf) {
    const auto picked = std::ranges::find_if(
        candidates, [&](const auto& candidate) { return (drawn -= std::max<int>(weightOf(candidate), 0)) < 0; });
    return picked == candidates.end() ? nullptr : &*picked;
}

// Each candidate's chance is its share of the weights; null when there are none.
template <class Candidates> auto* DrawByWeight(Candidates& candidates, auto weightOf) {
    double sum = 0;
    for (const auto& candidate : candidates) sum += std::max<int>(weightOf(candidate), 0);
    return PickByWeight(candidates, Random::Range(0, BattleRule::ToInt(sum)), weightOf);
}

} // namespace orvane
