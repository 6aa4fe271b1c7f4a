#pragma once

// The viewer's relation to the player of a "player/get" answer.

#include "game/server/CommonConstant.h"
#include "game/server/requests/PlayerRequests.h"

namespace orvane {

using PlayerRecord = api::PlayerGetRequest::ResponseParam;

namespace CommonPlayerInfo {

using CommonConstant::FOLLOW_STATUS;

// The viewer follows that player; that player follows the viewer.
inline bool IsFollow(const PlayerRecord& player) {
    return (player.player_information.follow_condition & FOLLOW_STATUS::FOLLOW) != 0;
}
inline bool IsFollower(const PlayerRecord& player) {
    return (player.player_information.follow_condition & FOLLOW_STATUS::FOLLOWER) != 0;
}
inline bool IsFavorite(const PlayerRecord& player) {
    return player.player_information.favorite_flag > 0;
}

inline void AddFavorite(PlayerRecord& player) {
    player.player_information.favorite_flag = 1;
}
inline void RemoveFavorite(PlayerRecord& player) {
    player.player_information.favorite_flag = 0;
}
inline void AddFollow(PlayerRecord& player) {
    player.player_information.follow_condition |= FOLLOW_STATUS::FOLLOW;
}
// A favourite exists only beside a follow.
inline void RemoveFollow(PlayerRecord& player) {
    player.player_information.follow_condition &= FOLLOW_STATUS::FOLLOWER;
    RemoveFavorite(player);
}

} // namespace CommonPlayerInfo
} // namespace orvane
