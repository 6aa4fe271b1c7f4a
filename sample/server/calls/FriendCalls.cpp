#include "engine/data/Record.h"
#include "game/server/requests/FriendRequests.h"
#include "sample/server/Call.h"
#include "sample/server/Neighbours.h"
#include "sample/server/friends/Friendships.h"
#include "sample/server/rewards/Deeds.h"

namespace orvane::sample {
namespace {

using namespace api;

constexpr std::size_t mostFollows = 10;

void StartFollowing(Player& follower, Player& followed) {
    follower.follows.push_back(followed.id);
    ++followed.followerCount;
}

// Nobody plays the neighbours, so they answer at once: they follow back.
UpdateUserOnly Follow(Call& call, const FriendAddFollowRequest& request) {
    Player& player = call.player;
    Require(request.param.add_user_id != player.id, ERROR_CODE::FRIEND_MYSELF, "自分をフォローすることはできません。");
    Player other = Existing(call.accounts.Find(request.param.add_user_id));
    Require(!Follows(player, other), ERROR_CODE::FRIEND_FOLLOWED, "すでにフォローしています。");
    Require(player.follows.size() < mostFollows, ERROR_CODE::FRIEND_FOLLOW_LIMIT, "フォロー数が上限に達しています。");
    StartFollowing(player, other);
    NoteDeed(call, {CHALLENGE_TYPE::FOLLOW_USER});
    if (IsNeighbour(call.tables, other.id) && !Follows(other, player)) StartFollowing(other, player);
    call.accounts.Save(other);
    return {};
}

UpdateUserOnly Unfollow(Call& call, const FriendRemoveFollowRequest& request) {
    Player other = Existing(call.accounts.Find(request.param.remove_user_id));
    Require(std::erase(call.player.follows, other.id) != 0, ERROR_CODE::FRIEND_FOLLOW_NONE, "フォローしていません。");
    std::erase(call.player.Area<Favorites>().userIds, other.id);
    --other.followerCount;
    call.accounts.Save(other);
    return {};
}

UpdateUserOnly AddFavorite(Call& call, const FriendAddFavoriteRequest& request) {
    const Player other = Existing(call.accounts.Find(request.param.add_user_id));
    Require(Follows(call.player, other), ERROR_CODE::FRIEND_FOLLOW_NONE, "フォローしていません。");
    Require(!IsFavorite(call.player, other), ERROR_CODE::FRIEND_FAVORITE_ALREADY, "すでにお気に入りに登録しています。");
    call.player.Area<Favorites>().userIds.push_back(other.id);
    return {};
}

UpdateUserOnly RemoveFavorite(Call& call, const FriendRemoveFavoriteRequest& request) {
    Require(std::erase(call.player.Area<Favorites>().userIds, request.param.remove_user_id) != 0,
            ERROR_CODE::FRIEND_FAVORITE_NONE, "お気に入りに登録していません。");
    return {};
}

const Routes routes{Follow, Unfollow, AddFavorite, RemoveFavorite};

} // namespace
} // namespace orvane::sample

ORVANE_RECORD(orvane::sample::Favorites);
