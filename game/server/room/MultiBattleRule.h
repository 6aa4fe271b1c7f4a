#pragma once

#include "engine/base/Numbers.h"
#include "game/server/records/MultiRecords.h"

#include <cmath>

namespace orvane::MultiBattleRule {

// What a member has done for the battle, in points. A half goes to the even neighbour.
inline int GetContributionValue(const api::MultiClearMember& member) {
    const auto ofDamage = static_cast<std::int64_t>(std::nearbyint(static_cast<float>(member.total_damage) / 500));
    const std::int64_t buffs = std::int64_t{member.debuff_count} + member.eliminate_buff_count;
    return ClampToInt(ofDamage + buffs * 15 + std::int64_t{member.support_action_count} * 50);
}

} // namespace orvane::MultiBattleRule
