/*
 * Defines the messages for the home screen and for reading and changing a player's profile. The
 * two reading calls return many separate parts at once, whereas each changing call covers one part
 * of the profile and returns no profile data. After a change, the caller has to update what it
 * shows or read the profile again.
 */
#pragma once

#include "engine/base/Shared.h"
#include "game/server/records/AccountRecords.h"
#include "game/server/records/CommonRecords.h"
#include "game/server/records/ProgressRecords.h"
#include "game/server/records/UserRecords.h"
#include "game/server/requests/Request.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// The home screen and profiles.
namespace orvane::api {

// `get_flags` 0 asks for everything.
struct MypageGetRequest {
    static constexpr std::string_view path = "mypage/get";
    struct RequestParam {
        // Starts at 0, so a request left untouched is the full one; set flags only to narrow the
        // reply.
        int get_flags = 0; // GET_MYPAGE_RESPONSE
    };
    struct ResponseParam {
        UpdateUser update_user;
        HeaderUi header_ui;
        // Held through Shared, unlike `header_ui`, which is part of the reply itself.
        Shared<UserCharacter> favorite_character;
        Shared<UserQuest> current_quest;
        std::vector<Banner> banner;
        int event_quest_flag = 0;
        Shared<MultiSupportRequestBalloon> multi_support_request_balloon;
        bool login_bonus_flag = false;
    };
    RequestParam param;
};

// The player's own profile, or with `user_id` or `unique_key` another's.
struct PlayerGetRequest {
    static constexpr std::string_view path = "player/get";
    static constexpr bool omitsBlankParam = true;
    struct RequestParam {
        std::int64_t user_id = 0;
        int party_no = 0;
        std::string unique_key;
        // Compares the three fields together, so a `party_no` of 2 alone is enough to make the
        // param differ from a blank one, even with no user named.
        bool operator==(const RequestParam&) const = default;
    };
    struct ResponseParam {
        UpdateUser update_user;
        PlayerInformation player_information;
        PlayerParty player_party;
        std::vector<UserCharacter> characters;
        std::vector<UserComment> user_comment;
        std::vector<UserMedal> user_medal;
        std::vector<FavoriteCharacter> favorite_character;
    };
    RequestParam param;
};

// An empty `user_name` keeps the name and stores only the settings.
struct PlayerChangeNameRequest {
    static constexpr std::string_view path = "player/change_name";
    struct RequestParam {
        // Starts empty, so saving settings needs no knowledge of the current name.
        std::string user_name;
        std::vector<RequestParamSetting> setting_list;
    };
    using ResponseParam = UpdateUserOnly;
    RequestParam param;
};

// The three ids travel together. To change one, send the other two with their current values; a
// field left alone goes out as 0.
struct PlayerChangeCommentRequest {
    static constexpr std::string_view path = "player/change_comment";
    struct RequestParam {
        int comment_id1 = 0;
        int comment_id2 = 0;
        int comment_id3 = 0;
    };
    using ResponseParam = UpdateUserOnly;
    RequestParam param;
};

// Takes a `character_id`, not the 64-bit `user_character_id` that names an owned character in the
// character calls.
struct PlayerChangeFavoriteCharacterRequest {
    static constexpr std::string_view path = "player/change_favorite_character";
    struct RequestParam {
        int character_id = 0;
    };
    using ResponseParam = UpdateUserOnly;
    RequestParam param;
};

struct PlayerChangeMedalRequest {
    static constexpr std::string_view path = "player/change_medal";
    struct RequestParam {
        int medal_id = 0;
    };
    using ResponseParam = UpdateUserOnly;
    RequestParam param;
};

} // namespace orvane::api
