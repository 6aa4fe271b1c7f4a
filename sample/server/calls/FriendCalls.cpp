#include "engine/data/Record.h"
#include "game/server/requests/FriendRequests.h"
#include "sample/server/Call.h"
#include "sample/server/Friendships.h"
#include "sample/server/Neighbours.h"
#include "sample/server/quests/Helpers.h"
#include "sample/server/rewards/Deeds.h"

#include <set>

namespace orvane::sample {
namespace {

using namespace api;

constexpr std::size_t mostFollows = 10;
constexpr int mostFollowers = 100;
constexpr int rowsPerPage = 10;

enum ListMode { OfFollows, OfFollowers };
enum ListSort { ByLastLogin, ByRank, ByHelperLevel };

// With the character that the player lends.
UserFriend Listed(const Player& viewer, const Player& other, bool isFollower) {
    const UserCharacter& helper = HelperOf(other);
    return {.user_id = isFollower ? other.id : viewer.id,
            .follow_user_id = isFollower ? viewer.id : other.id,
            .follow_condition = FollowCondition(viewer, other),
            .favorite_flag = IsFavorite(viewer, other),
            .user_name = other.name,
            .rank = other.rank,
            .comment_id1 = other.commentIds[0],
            .comment_id2 = other.commentIds[1],
            .comment_id3 = other.commentIds[2],
            .last_login_time = other.lastLoginTime,
            .character_id = helper.character_id,
            .level = helper.level};
}

// The last login counts as the time since, so an ascending list begins with who was here last.
void Sort(std::vector<UserFriend>& rows, int sort, int order) {
    std::ranges::stable_sort(rows, {}, [sort](const UserFriend& row) -> std::int64_t {
        return sort == ByRank ? row.rank : sort == ByHelperLevel ? row.level : -row.last_login_time;
    });
    if (order == CommonConstant::FRIENDLIST_SORT::DESC) std::ranges::reverse(rows);
}

// Those who follow are known only to themselves, so for them everybody is read.
std::vector<Player> OthersOn(Call& call, bool ofFollowers) {
    std::vector<Player> others;
    if (ofFollowers) {
        call.accounts.ForEach([&](Player other) {
            if (Follows(other, call.player)) others.push_back(std::move(other));
        });
        return others;
    }
    for (const std::int64_t id : std::set(call.player.follows.begin(), call.player.follows.end()))
        if (auto other = call.accounts.Find(id)) others.push_back(std::move(*other));
    return others;
}

// For a page past the end it serves the first.
Reply<FriendGetListRequest> GetList(Call& call, const FriendGetListRequest& request) {
    const auto& asked = request.param;
    RequireSense(asked.mode == OfFollows || asked.mode == OfFollowers);
    const bool ofFollowers = asked.mode == OfFollowers;
    if (ofFollowers) call.player.Area<NewFollowers>().count = 0;

    std::vector<UserFriend> rows;
    for (const Player& other : OthersOn(call, ofFollowers)) rows.push_back(Listed(call.player, other, ofFollowers));
    Sort(rows, asked.sort, asked.order);

    const int total = static_cast<int>(rows.size());
    const int page = asked.page >= 0 && std::int64_t{asked.page} * rowsPerPage < total ? asked.page : 0;
    return {
        .friend_list = {rows.begin() + page * rowsPerPage, rows.begin() + std::min((page + 1) * rowsPerPage, total)},
        .page = page,
        .number_per_page = rowsPerPage,
        .total = total,
        .max = ofFollowers ? mostFollowers : static_cast<int>(mostFollows)};
}

void StartFollowing(Player& follower, Player& followed) {
    follower.follows.push_back(followed.id);
    ++followed.followerCount;
    ++followed.Area<NewFollowers>().count;
}

// Nobody plays the neighbours, so they answer at once: they follow back.
UpdateUserOnly Follow(Call& call, const FriendAddFollowRequest& request) {
    Player& player = call.player;
    Require(request.param.add_user_id != player.id, ERROR_CODE::FRIEND_MYSELF, "自分をフォローすることはできません。");
    Player other = Existing(call.accounts.Find(request.param.add_user_id));
    Require(!Follows(player, other), ERROR_CODE::FRIEND_FOLLOWED, "すでにフォローしています。");
    Require(player.follows.size() < mostFollows, ERROR_CODE::FRIEND_FOLLOW_LIMIT, "フォロー数が上限に達しています。");
    Require(other.followerCount < mostFollowers, ERROR_CODE::FRIEND_FOLLOWER_LIMIT,
            "相手のフォロワー数が上限に達しています。");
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

const Routes friendRoutes{GetList, Follow, Unfollow, AddFavorite, RemoveFavorite};

} // namespace
} // namespace orvane::sample

ORVANE_RECORD(orvane::sample::Favorites);
ORVANE_RECORD(orvane::sample::NewFollowers);
