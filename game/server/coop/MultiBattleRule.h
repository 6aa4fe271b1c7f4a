#pragma once

#include "engine/base/Numbers.h"

#include <cmath>

namespace orvane::MultiBattleRule {

// What a member has done for the battle, in points. A half goes to the even neighbour.
inline int GetContributionValue(std::int64_t damage, int debuffs, int deletedBuffs, int supportActions) {
    const auto ofDamage = static_cast<std::int64_t>(std::nearbyint(static_cast<float>(damage) / 500));
    return ClampToInt(ofDamage + (std::int64_t{debuffs} + deletedBuffs) * 15 + std::int64_t{supportActions} * 50);
}

} // namespace orvane::MultiBattleRule
