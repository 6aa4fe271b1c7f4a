#pragma once

// Who follows whom. A player keeps the ids of those followed; a favourite is one of them.

#include "sample/server/Neighbours.h"
#include "sample/server/Rows.h"

namespace orvane::sample {

constexpr std::size_t mostFollows = 10;
constexpr int mostFollowers = 100;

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

// Nobody plays the neighbours, so they answer at once: they follow whoever follows them.
inline bool Follows(const Tables& tables, const Player& player, const Player& other) {
    return std::ranges::count(player.follows, other.id) != 0 ||
           (IsNeighbour(tables, player.id) && std::ranges::count(other.follows, player.id) != 0);
}

inline bool IsFavorite(const Player& viewer, const Player& other) {
    return std::ranges::count(viewer.Area<Favorites>().userIds, other.id) != 0;
}

// A `FOLLOW_STATUS`.
inline int FollowCondition(const Tables& tables, const Player& viewer, const Player& other) {
    using CommonConstant::FOLLOW_STATUS;
    return (Follows(tables, viewer, other) ? FOLLOW_STATUS::FOLLOW : 0) |
           (Follows(tables, other, viewer) ? FOLLOW_STATUS::FOLLOWER : 0);
}

} // namespace orvane::sample
