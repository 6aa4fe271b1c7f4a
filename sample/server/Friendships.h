#pragma once

// Who follows whom. A player keeps the ids of those followed; a favourite is one of them.

#include "sample/server/Player.h"
#include "sample/server/Rows.h"

namespace orvane::sample {

struct Favorites {
    static constexpr std::string_view area = "favorites";

    std::vector<std::int64_t> userIds;
};

// The followers who came since the player last looked at their list: the badge of the friends' button.
struct NewFollowers {
    static constexpr std::string_view area = "new_followers";

    int count = 0;
};

// Rejects the call when a search found nobody.
inline Player Existing(std::optional<Player> player) {
    Require(player.has_value(), ERROR_CODE::NOT_FOUND_USER, "プレイヤーが見つかりません。");
    return std::move(*player);
}

inline bool Follows(const Player& player, const Player& other) {
    return std::ranges::count(player.follows, other.id) != 0;
}

inline bool IsFavorite(const Player& viewer, const Player& other) {
    return std::ranges::count(viewer.Area<Favorites>().userIds, other.id) != 0;
}

// A `FOLLOW_STATUS`.
inline int FollowCondition(const Player& viewer, const Player& other) {
    using CommonConstant::FOLLOW_STATUS;
    return (Follows(viewer, other) ? FOLLOW_STATUS::FOLLOW : 0) |
           (Follows(other, viewer) ? FOLLOW_STATUS::FOLLOWER : 0);
}

} // namespace orvane::sample
