/*
 * Defines the messages a client exchanges with the server around one stage battle. Each request
 * type ties a fixed path to a RequestParam, filled in through `param`, and to a ResponseParam that
 * gives the shape of the reply. Nothing here sends or parses; code that works on these types reads
 * the path and both shapes from the type itself. A battle is opened with start, may be continued,
 * and is closed with end, while resume picks one up again from a token.
 */
#pragma once

#include "engine/base/Shared.h"
#include "game/server/records/BattleRecords.h"
#include "game/server/records/MapRecords.h"
#include "game/server/records/ProgressRecords.h"
#include "game/server/records/ResultRecords.h"
#include "game/server/records/UserRecords.h"
#include "game/server/requests/Request.h"

#include <string>
#include <string_view>
#include <vector>

// Starting, ending and continuing a stage battle.
namespace orvane::api {

// On the map's start stage it places the party; on any other it moves the party there.
struct BattleStartRequest {
    static constexpr std::string_view path = "battle/start";
    struct RequestParam {
        int stage_id = 0;
        int party_no = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        // A plain int, so the compiler does not check it against the enum; a reader has to convert
        // it and decide what to do with a value it does not know.
        int map_action_type = 0; // MAP_ACTION_TYPE
        BattleStage battle_stage;
        MapMoveResult map_move_result;
    };
    RequestParam param;
};

// Reports the outcome in one message: what is left of the gauges, the state of both sides, used
// items, mission progress and scores.
struct BattleEndRequest {
    static constexpr std::string_view path = "battle/end";
    struct RequestParam {
        int stage_id = 0;
        int party_no = 0;
        // A value of 1500 means one and a half seconds; BattleContinueRequest uses the same unit.
        int invincible_time = 0; // milliseconds
        int clock_break = 0;
        int bullet_time = 0;
        int remnant_hp = 0;
        int remnant_guardian_gauge = 0;
        int remnant_gear_gauge = 0;
        RequestParamPartyStatus party_status;
        std::vector<RequestParamEnemyStatus> enemy_list;
        std::vector<RequestParamSetBuffItem> use_item_list;
        std::vector<RequestParamUserQuestMission> user_quest_mission;
        std::vector<RequestParamBattleScoreParty> battle_score_party_list;
        std::vector<RequestParamBattleScoreCharacter> battle_score_character_list;
    };
    struct ResponseParam {
        UpdateUser update_user;
        Shared<BattleResult> battle_result;
        Shared<QuestResult> quest_result;
        Shared<PvpResult> pvp_result;
        Shared<ChangeResult> change_result;
    };
    RequestParam param;
};

// Sends the enemies and the timing counters, but no party status, remaining gauges, items or
// scores; those belong to BattleEndRequest.
struct BattleContinueRequest {
    static constexpr std::string_view path = "battle/continue";
    struct RequestParam {
        int stage_id = 0;
        int party_no = 0;
        std::vector<RequestParamEnemyStatus> enemy_list;
        int invincible_time = 0; // milliseconds
        int clock_break = 0;
        int bullet_time = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        BattleContinue battle_continue;
    };
    RequestParam param;
};

// The token alone identifies the battle, so no stage or party number is sent. The reply matches
// that of BattleStartRequest except that it has no map move result.
struct BattleResumeRequest {
    static constexpr std::string_view path = "battle/resume";
    struct RequestParam {
        std::string battle_token;
    };
    struct ResponseParam {
        UpdateUser update_user;
        int map_action_type = 0; // MAP_ACTION_TYPE
        BattleStage battle_stage;
    };
    RequestParam param;
};

} // namespace orvane::api
