/*
 * Defines the messages for the PvP arena: grades, opponents, points, records, maps, yells and
 * rankings. Calls without input use NoMembers, so they still have a `param` like the rest. The map
 * calls work as a group, with a list to choose from, a load by `map_id` and a save. The two
 * ranking calls have the same shape and differ in the path, which decides whether the top list or
 * the player's own part is returned.
 */
#pragma once

#include "game/server/records/CommonRecords.h"
#include "game/server/records/MasterRecords.h"
#include "game/server/records/ProgressRecords.h"
#include "game/server/records/PvpRecords.h"
#include "game/server/records/ResultRecords.h"
#include "game/server/records/UserRecords.h"
#include "game/server/requests/Request.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The PvP arena and its rankings.
namespace orvane::api {

struct PvpTopRequest {
    static constexpr std::string_view path = "pvp/top";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        PvpTop pvp_top;
    };
    RequestParam param;
};

struct PvpGetGradeRequest {
    static constexpr std::string_view path = "pvp/get_grade";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        UserGradePvp user_grade_pvp;
        std::vector<MasterGradePvp> master_grade_pvp;
    };
    RequestParam param;
};

// Returns the points along with the opponents, so a caller can show both from one reply.
struct PvpGetMatchingRequest {
    static constexpr std::string_view path = "pvp/get_matching";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<PvpMatching> pvp_matching_list;
        PvpPoint pvp_point;
    };
    RequestParam param;
};

// Has no field for an amount, so a caller cannot choose how much to buy. The reply carries the new
// points and the currencies, both sides of the exchange.
struct PvpBuyPointRequest {
    static constexpr std::string_view path = "pvp/buy_point";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        PvpPoint pvp_point;
        std::vector<Currency> currency_list;
    };
    RequestParam param;
};

struct PvpGetHistoryRequest {
    static constexpr std::string_view path = "pvp/get_history";
    struct RequestParam {
        int pvp_type = 0; // PVP_TYPE
    };
    struct ResponseParam {
        UpdateUser update_user;
        // Attacks and defences come as two lists, and both members exist whatever `pvp_type` was
        // asked for; either may be empty.
        std::vector<PvpRecord> pvp_offense_record_list;
        std::vector<PvpRecord> pvp_defense_record_list;
    };
    RequestParam param;
};

struct PvpGetRecordDetailRequest {
    static constexpr std::string_view path = "pvp/get_record_detail";
    struct RequestParam {
        // A string, unlike the numeric ids elsewhere, so it has to be passed on as text.
        std::string pvp_record_id;
    };
    struct ResponseParam {
        UpdateUser update_user;
        PvpRecordMap pvp_record_detail;
    };
    RequestParam param;
};

struct PvpGetMapListRequest {
    static constexpr std::string_view path = "pvp/get_map_list";
    struct RequestParam {
        int pvp_type = 0; // PVP_TYPE
        int page_no = 0;
        // Chosen by the caller and 0 until set. With 10 per page, 25 groups need three pages.
        int page_items = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<PvpMapGroup> pvp_map_group_list;
        // Counts pages, while FriendGetListRequest returns the entries and leaves the division to
        // the caller.
        int page_total = 0;
        int page_no = 0;
    };
    RequestParam param;
};

struct PvpLoadMapRequest {
    static constexpr std::string_view path = "pvp/load_map";
    struct RequestParam {
        int map_id = 0;
        // False by default, so a reset has to be asked for explicitly.
        bool is_reset = false;
    };
    struct ResponseParam {
        UpdateUser update_user;
        PvpMap pvp_map;
    };
    RequestParam param;
};

// The reply holds no map, so a caller that wants the stored state has to load it with
// PvpLoadMapRequest.
struct PvpSaveMapRequest {
    static constexpr std::string_view path = "pvp/save_map";
    struct RequestParam {
        RequestParamPvpSave pvp_save;
    };
    using ResponseParam = UpdateUserOnly;
    RequestParam param;
};

// Sends several yells in one call and gets one combined result, not one for each entry.
struct PvpSendYellRequest {
    static constexpr std::string_view path = "pvp/send_yell";
    struct RequestParam {
        std::vector<RequestParamYellPoint> yell_list;
    };
    struct ResponseParam {
        UpdateUser update_user;
        YellResult yell_result;
    };
    RequestParam param;
};

struct RankingGetPvpTopRequest {
    static constexpr std::string_view path = "ranking/get_pvp_top";
    struct RequestParam {
        int ranking_num = 0; // 0 = the current period, 1 = the previous one
    };
    struct ResponseParam {
        UpdateUser update_user;
        // An absent list and an empty one differ: a present but empty list is an answer with no
        // rows, so test the optional itself before its size.
        std::optional<std::vector<UserRanking>> ranking_list; // when absent, the screen keeps the list it has
    };
    RequestParam param;
};

struct RankingGetPvpOwnRequest {
    static constexpr std::string_view path = "ranking/get_pvp_own";
    struct RequestParam {
        int ranking_num = 0; // 0 = the current period, 1 = the previous one
    };
    struct ResponseParam {
        UpdateUser update_user;
        // The same rule as in RankingGetPvpTopRequest, so one piece of code can treat both replies
        // alike.
        std::optional<std::vector<UserRanking>> ranking_list; // when absent, the screen keeps the list it has
    };
    RequestParam param;
};

} // namespace orvane::api
