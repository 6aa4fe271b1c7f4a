/*
 * Defines the messages for entering a stage map, picking it up again, recovering on it and giving
 * it up. Start names the map and what is brought to it, while resume needs only a token. The
 * replies reuse the battle and result records, so code that handles those can serve both.
 */
#pragma once

#include "engine/base/Shared.h"
#include "game/server/records/BattleRecords.h"
#include "game/server/records/CommonRecords.h"
#include "game/server/records/MapRecords.h"
#include "game/server/records/PvpRecords.h"
#include "game/server/records/ResultRecords.h"
#include "game/server/records/UserRecords.h"
#include "game/server/requests/Request.h"

#include <cstdint>
#include <string>
#include <string_view>

// Entering and leaving a stage map.
namespace orvane::api {

// One message covers quest and PvP entry: besides the map it has room for a helper, a quest and a
// matching key, which stay 0 or empty when not filled in.
struct MapStartRequest {
    static constexpr std::string_view path = "map/start";
    struct RequestParam {
        int map_id = 0;
        std::int64_t helper_character_id = 0;
        std::int64_t user_quest_id = 0;
        std::string pvp_matching_key;
    };
    struct ResponseParam {
        UpdateUser update_user;
        Map map;
        Stamina stamina;
        PvpPoint pvp_point;
        NowLoading now_loading;
    };
    RequestParam param;
};

// The reply leaves out the stamina that MapStartRequest returns and adds the header data.
struct MapResumeRequest {
    static constexpr std::string_view path = "map/resume";
    struct RequestParam {
        std::string map_token;
    };
    struct ResponseParam {
        UpdateUser update_user;
        Map map;
        PvpPoint pvp_point;
        NowLoading now_loading;
        HeaderUi header_ui;
    };
    RequestParam param;
};

// Sends nothing and gets the same BattleContinue record as BattleContinueRequest.
struct MapRecoveryRequest {
    static constexpr std::string_view path = "map/recovery";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        BattleContinue battle_continue;
    };
    RequestParam param;
};

// Of the four results that BattleEndRequest returns, only the PvP and change results appear here.
struct MapRetireRequest {
    static constexpr std::string_view path = "map/retire";
    struct RequestParam {
        int map_id = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        Shared<PvpResult> pvp_result;
        Shared<ChangeResult> change_result;
    };
    RequestParam param;
};

} // namespace orvane::api
