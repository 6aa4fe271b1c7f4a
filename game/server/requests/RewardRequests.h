/*
 * Declares the calls for presents, missions and bonuses in the same form of `path`, `param` and
 * `ResponseParam`. The two receiving calls return the changed lists along with the count, the code
 * and the balances, so one answer carries what a screen needs to redraw. Their lists use the same
 * keys and types as the matching `get` calls, which lets a caller handle both answers alike.
 * Receiving every present is a special case: its blank parameter is left out by way of
 * `SendsParam`.
 */
#pragma once

#include "game/server/records/BonusRecords.h"
#include "game/server/records/CommonRecords.h"
#include "game/server/records/MasterRecords.h"
#include "game/server/records/ProgressRecords.h"
#include "game/server/records/UserRecords.h"
#include "game/server/requests/Request.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// The present box, missions and bonuses.
namespace orvane::api {

struct PresentGetRequest {
    static constexpr std::string_view path = "present/get";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<UserPresent> user_present;
        std::vector<UserPresentHistory> user_present_history;
    };
    RequestParam param;
};

struct PresentReceiveRequest {
    static constexpr std::string_view path = "present/receive";
    // `SendsParam` asks only whether this name exists and never reads its value. Setting it to
    // false would therefore change nothing; to have a blank parameter sent, the member has to be
    // removed.
    static constexpr bool omitsBlankParam = true;
    struct RequestParam {
        std::int64_t user_present_id = 0; // 0 = every present
        // `SendsParam` compares `param` with a blank `RequestParam` by `!=`, which C++20 derives
        // from this operator. With id 0 the two are equal and nothing is sent; with id 7 they
        // differ and the id goes out. A member added later joins the comparison by itself, but its
        // default must mean "not set".
        bool operator==(const RequestParam&) const = default;
    };
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<UserPresent> user_present;
        std::vector<UserPresentHistory> user_present_history;
        int receive_count = 0;
        // Travels inside the content beside `receive_count`, so an answer that arrives whole can
        // still report a code. Read both before telling the player what was received.
        int receive_error_code = 0; // ERROR_CODE
        Quartz quartz;
        int coin = 0;
        int present_count = 0;
    };
    RequestParam param;
};

struct ChallengeGetRequest {
    static constexpr std::string_view path = "challenge/get";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<UserChallenge> user_challenge;
        std::vector<UserCharacterChallenge> user_character_challenge;
        std::vector<UserChallengeHistory> user_challenge_history;
        std::vector<MasterChallenge> master_challenge;
        std::vector<MasterRewardChallenge> master_reward_challenge;
    };
    RequestParam param;
};

// One mission by its id; else all of a character, or all of a category.
struct ChallengeReceiveRewardRequest {
    static constexpr std::string_view path = "challenge/receive_reward";
    // Only the member that picks the rewards needs a value, as in `{{.character_id = 3}}`, which
    // leaves the other two at 0. There is no `omitsBlankParam` here, so `SendsParam` is true even
    // when all three are 0.
    struct RequestParam {
        std::int64_t user_challenge_id = 0;
        int character_id = 0;
        int category = 0; // CHALLENGE_CATEGORY
    };
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<UserChallenge> user_challenge;
        std::vector<UserCharacterChallenge> user_character_challenge;
        std::vector<UserChallengeHistory> user_challenge_history;
        std::vector<MasterChallenge> master_challenge;
        std::vector<MasterRewardChallenge> master_reward_challenge;
        std::vector<RewardArray> receive_reward_list;
        int receive_count = 0;
        int receive_error_code = 0; // ERROR_CODE
        Quartz quartz;
        int coin = 0;
        int challenge_count = 0;
    };
    RequestParam param;
};

struct ChallengeRemoveNewFlagRequest {
    static constexpr std::string_view path = "challenge/remove_new_flag";
    struct RequestParam {
        std::int64_t user_challenge_id = 0;
    };
    using ResponseParam = UpdateUserOnly;
    RequestParam param;
};

struct BonusGetLoginRequest {
    static constexpr std::string_view path = "bonus/get_login";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        int login_count = 0;
        // The four bonuses are values and not optional, so one that the answer leaves out reads as
        // a blank record. A caller must look at its contents to learn whether there is something
        // to show.
        LoginBonus login_bonus;
        LoginBonusBeginner beginner_login_bonus;
        LoginBonusComeback comeback_login_bonus;
        LoginBonusLimitedComeback limited_comeback_login_bonus;
    };
    RequestParam param;
};

struct BonusGetLeaveRequest {
    static constexpr std::string_view path = "bonus/get_leave";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        // Says outright whether there is a bonus; the score and rank below are 0 when left out, so
        // they are no substitute for it.
        bool is_bonus = false;
        int total_score = 0;
        int reward_rank = 0;
        std::string resource_path;
    };
    RequestParam param;
};

} // namespace orvane::api
