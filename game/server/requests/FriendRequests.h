/*
 * Defines the messages for listing other users and for adding or removing a follow or a favourite.
 * The list call is paged and also serves as the search, while the four changing calls name one
 * user and return no list. After a change, a caller that shows the list has to adjust it or fetch
 * it again.
 */
#pragma once

#include "game/server/records/ProgressRecords.h"
#include "game/server/records/UserRecords.h"
#include "game/server/requests/Request.h"

#include <cstdint>
#include <string_view>
#include <vector>

// Follows and favourites.
namespace orvane::api {

struct FriendGetListRequest {
    static constexpr std::string_view path = "friend/get_list";
    struct RequestParam {
        int mode = 0; // 0 follows, 1 followers, 2 search
        int page = 0;
        int sort = 0;
        int order = 0; // FRIENDLIST_SORT
    };
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<UserFriend> friend_list;
        // These numbers let the caller work out the paging: a `total` of 45 at 20 per page makes
        // three pages, the last with 5 entries.
        int page = 0;
        int number_per_page = 0;
        int total = 0;
        int max = 0;
    };
    RequestParam param;
};

struct FriendAddFollowRequest {
    static constexpr std::string_view path = "friend/add_follow";
    struct RequestParam {
        std::int64_t add_user_id = 0;
    };
    using ResponseParam = UpdateUserOnly;
    RequestParam param;
};

// The field is `remove_user_id` here and `add_user_id` in the adding calls, so code shared between
// the two cannot use one member name.
struct FriendRemoveFollowRequest {
    static constexpr std::string_view path = "friend/remove_follow";
    struct RequestParam {
        std::int64_t remove_user_id = 0;
    };
    using ResponseParam = UpdateUserOnly;
    RequestParam param;
};

struct FriendAddFavoriteRequest {
    static constexpr std::string_view path = "friend/add_favorite";
    struct RequestParam {
        std::int64_t add_user_id = 0;
    };
    using ResponseParam = UpdateUserOnly;
    RequestParam param;
};

struct FriendRemoveFavoriteRequest {
    static constexpr std::string_view path = "friend/remove_favorite";
    struct RequestParam {
        std::int64_t remove_user_id = 0;
    };
    using ResponseParam = UpdateUserOnly;
    RequestParam param;
};

} // namespace orvane::api
