/*
 * Serves the lists of follows and followers and changes who follows whom and who is a favourite. A
 * follow is stored with the player who follows; followers are found by searching the "follows"
 * trait for the player's id, and each player also carries a follower count. Follow and Unfollow
 * therefore touch two records: the caller's through call.player, and a copy of the other's that
 * they save themselves. Neighbours are a special case throughout: one that the player follows
 * counts as a follower in return.
 */
#include "engine/data/Record.h"
#include "game/server/requests/FriendRequests.h"
#include "sample/server/Call.h"
#include "sample/server/Friendships.h"
#include "sample/server/quests/Helpers.h"
#include "sample/server/rewards/Deeds.h"

#include <set>

namespace orvane::sample {
namespace {

using namespace api;

constexpr int rowsPerPage = 10;

// Compared with plain numbers from the request, so the order of the names in both enums matters:
// mode 0 is follows and 1 followers, sort 0 is last login, 1 rank and 2 helper level.
enum ListMode { OfFollows, OfFollowers };
enum ListSort { ByLastLogin, ByRank, ByHelperLevel };

// One value for each id followed, so a search for one id finds all who follow it.
const Trait followed("follows", [](const Player& player) { return player.follows; });

// What the lists are sorted by.
const Trait lastLogins("last_login", [](const Player& player) { return Trait::Values{player.lastLoginTime}; });
const Trait playerRanks("rank", [](const Player& player) { return Trait::Values{player.rank}; });
// HelperOf is not asked about a player without characters, who gets no value here.
const Trait helperLevels("helper_level", [](const Player& player) {
    return player.characters.empty() ? Trait::Values() : Trait::Values{HelperOf(player).level};
});

// With the character that the player lends.
UserFriend Listed(const Call& call, const Player& other, bool isFollower) {
    const Player& viewer = call.player;
    const UserCharacter& helper = HelperOf(other);
    // user_id is the one who follows and follow_user_id the one followed. If viewer 7 follows 9,
    // the row in the list of follows is 7, 9; if 9 follows 7, the row in the list of followers is
    // 9, 7.
    return {.user_id = isFollower ? other.id : viewer.id,
            .follow_user_id = isFollower ? viewer.id : other.id,
            .follow_condition = FollowCondition(call.tables, viewer, other),
            .favorite_flag = IsFavorite(viewer, other),
            .user_name = other.name,
            .rank = other.rank,
            .comment_id1 = other.commentIds[0],
            .comment_id2 = other.commentIds[1],
            .comment_id3 = other.commentIds[2],
            .last_login_time = LastVisit(call.tables, other.id, other.lastLoginTime, call.now),
            .character_id = helper.character_id,
            .level = helper.level};
}

// Both bounds of the search are the player's own id, which leaves exactly those who follow this
// player. As a set, it holds an id once even if both loops supply it.
std::set<std::int64_t> FollowersOf(const Call& call) {
    std::set<std::int64_t> ids;
    for (const Bearer& follower : call.accounts.Traits().Lowest(followed, {call.player.id, call.player.id}))
        ids.insert(follower.playerId);
    // A followed neighbour follows back without an entry of its own, so the search above need not
    // find it.
    for (const std::int64_t id : call.player.follows)
        if (IsNeighbour(call.tables, id)) ids.insert(id);
    return ids;
}

// The last login counts as the time since, so an ascending list begins with who was here last. Whose record cannot be
// read has no value.
std::vector<Bearer> Sorted(const Call& call, const std::set<std::int64_t>& ids, int sort, int order) {
    // A sort number that is neither rank nor helper level falls back to the last login instead of
    // being refused.
    const Trait& trait = sort == ByRank ? playerRanks : sort == ByHelperLevel ? helperLevels : lastLogins;
    std::vector<Bearer> players;
    // Logins at 900 and 1000 become -900 and -1000, so the later one sorts first. LastVisit takes
    // the place of the stored time here as it does in the rows, so order and shown times agree.
    for (const std::int64_t id : ids)
        if (const auto value = call.accounts.Traits().ValueOf(trait, id))
            players.emplace_back(id, &trait == &lastLogins ? -LastVisit(call.tables, id, *value, call.now) : *value);
    // The ids come out of the set in ascending order and the sort is stable, so equal values keep
    // a fixed order and the pages fit together. With ids 3 and 5 at the same rank, ascending gives
    // 3, 5 and the reversal for DESC gives 5, 3.
    std::ranges::stable_sort(players, {}, &Bearer::value);
    if (order == CommonConstant::FRIENDLIST_SORT::DESC) std::ranges::reverse(players);
    return players;
}

// For a page past the end it serves the first. Only its rows are read.
Reply<FriendGetListRequest> GetList(Call& call, const FriendGetListRequest& request) {
    const auto& asked = request.param;
    RequireSense(asked.mode == OfFollows || asked.mode == OfFollowers);
    const bool ofFollowers = asked.mode == OfFollowers;
    // Opening the list of followers, at whatever page, marks the new ones as seen.
    if (ofFollowers) call.player.Area<NewFollowers>().count = 0;

    const std::vector<std::int64_t>& follows = call.player.follows;
    const std::vector<Bearer> players = Sorted(
        call, ofFollowers ? FollowersOf(call) : std::set(follows.begin(), follows.end()), asked.sort, asked.order);
    const int total = static_cast<int>(players.size());
    // With 25 players, page 2 starts at 20 and is served, while page 3 would start at 30 and
    // becomes page 0, as does a negative page. The product is taken in 64 bits, since a huge page
    // number would overflow an int.
    const int page = asked.page >= 0 && std::int64_t{asked.page} * rowsPerPage < total ? asked.page : 0;
    // Followers can exceed mostFollowers, because Follow lets some past that limit; max is then
    // raised to the total, so that it is not the smaller of the two.
    Reply<FriendGetListRequest> reply{.page = page,
                                      .number_per_page = rowsPerPage,
                                      .total = total,
                                      .max = ofFollowers ? std::max(mostFollowers, total) : int(mostFollows)};
    // A player whose record cannot be found here is left out of the page but stays in the total.
    for (int place = page * rowsPerPage; place < std::min((page + 1) * rowsPerPage, total); ++place)
        if (const auto other = call.accounts.Find(players[place].playerId))
            reply.friend_list.push_back(Listed(call, *other, ofFollowers));
    return reply;
}

void GainFollower(Player& player) {
    ++player.followerCount;
    ++player.Area<NewFollowers>().count;
}

// Who has gone, or whose record is damaged, is in no list and could never be unfollowed.
void ForgetTheLost(Call& call) {
    // This reads the record of every player followed, so Follow does it only when the list is full
    // and a free place matters.
    const auto isLost = [&](std::int64_t id) { return !call.accounts.Find(id); };
    std::erase_if(call.player.follows, isLost);
    std::erase_if(call.player.Area<Favorites>().userIds, isLost);
}

// Any number may follow a neighbour: they are all that a newcomer finds. And whoever the other follows finds a place
// among the followers however many strangers have come, as they would otherwise never be friends.
UpdateUserOnly Follow(Call& call, const FriendAddFollowRequest& request) {
    Player& player = call.player;
    Require(request.param.add_user_id != player.id, ERROR_CODE::FRIEND_MYSELF, "自分をフォローすることはできません。");
    // A copy of the record: changes to it last only through the Save at the end, which comes after
    // the checks, so a refused follow leaves it as it was.
    Player other = Existing(call.accounts.Find(request.param.add_user_id));
    const bool isNeighbour = IsNeighbour(call.tables, other.id);
    Require(!Follows(call.tables, player, other), ERROR_CODE::FRIEND_FOLLOWED, "すでにフォローしています。");
    if (player.follows.size() >= mostFollows) ForgetTheLost(call);
    Require(player.follows.size() < mostFollows, ERROR_CODE::FRIEND_FOLLOW_LIMIT, "フォロー数が上限に達しています。");
    Require(other.followerCount < mostFollowers || Follows(call.tables, other, player) || isNeighbour,
            ERROR_CODE::FRIEND_FOLLOWER_LIMIT, "相手のフォロワー数が上限に達しています。");
    // The neighbour follows back at once, which gains the player a follower too. This is asked
    // before the push_back below changes the player's follows, and a neighbour that already
    // follows is not counted again.
    if (isNeighbour && !Follows(call.tables, other, player)) GainFollower(player);
    GainFollower(other);
    player.follows.push_back(other.id);
    NoteDeed(call, {CHALLENGE_TYPE::FOLLOW_USER});
    call.accounts.Save(other);
    return {};
}

UpdateUserOnly Unfollow(Call& call, const FriendRemoveFollowRequest& request) {
    Player other = Existing(call.accounts.Find(request.param.remove_user_id));
    // std::erase returns how many entries it removed. Zero means there was no follow, and the call
    // is refused before the other's count goes down.
    Require(std::erase(call.player.follows, other.id) != 0, ERROR_CODE::FRIEND_FOLLOW_NONE, "フォローしていません。");
    // A favourite must be followed, as AddFavorite demands, so the mark goes with the follow.
    std::erase(call.player.Area<Favorites>().userIds, other.id);
    --other.followerCount;
    // Undoes the following back from Follow: the neighbour leaves together with the player's
    // follow, and the player's count stops at 0.
    if (IsNeighbour(call.tables, other.id)) {
        std::erase(other.follows, call.player.id); // In earlier builds they kept a list.
        call.player.followerCount = std::max(call.player.followerCount - 1, 0);
    }
    call.accounts.Save(other);
    return {};
}

UpdateUserOnly AddFavorite(Call& call, const FriendAddFavoriteRequest& request) {
    const Player other = Existing(call.accounts.Find(request.param.add_user_id));
    Require(Follows(call.tables, call.player, other), ERROR_CODE::FRIEND_FOLLOW_NONE, "フォローしていません。");
    Require(!IsFavorite(call.player, other), ERROR_CODE::FRIEND_FAVORITE_ALREADY, "すでにお気に入りに登録しています。");
    call.player.Area<Favorites>().userIds.push_back(other.id);
    return {};
}

// Works on the id alone and does not load the other player, so a favourite can be removed even
// when its record is gone.
UpdateUserOnly RemoveFavorite(Call& call, const FriendRemoveFavoriteRequest& request) {
    Require(std::erase(call.player.Area<Favorites>().userIds, request.param.remove_user_id) != 0,
            ERROR_CODE::FRIEND_FAVORITE_NONE, "お気に入りに登録していません。");
    return {};
}

// GetList is not wrapped in Reads, although it looks like a query: it resets the count of new
// followers.
const Routes friendRoutes{GetList, Follow, Unfollow, AddFavorite, RemoveFavorite};

} // namespace
} // namespace orvane::sample

ORVANE_RECORD(orvane::sample::Favorites);
ORVANE_RECORD(orvane::sample::NewFollowers);
