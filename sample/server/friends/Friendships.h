#pragma once

// Who follows whom. A player keeps the ids of those followed; a favourite is one of them.

#include "sample/server/Player.h"

namespace orvane::sample {

struct Favorites {
    static constexpr std::string_view area = "favorites";

    std::vector<std::int64_t> userIds;
};

inline bool Follows(const Player& player, const Player& other) {
    return std::ranges::count(player.follows, other.id) != 0;
}

// A `FOLLOW_STATUS`.
inline int FollowCondition(const Player& viewer, const Player& other) {
    using CommonConstant::FOLLOW_STATUS;
    return (Follows(viewer, other) ? FOLLOW_STATUS::FOLLOW : 0) |
           (Follows(other, viewer) ? FOLLOW_STATUS::FOLLOWER : 0);
}

} // namespace orvane::sample
