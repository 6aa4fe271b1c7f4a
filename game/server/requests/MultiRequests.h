/*
 * Defines the messages for co-op play, from finding a battle and a room to the yells exchanged
 * between players. A player checks whether a start is possible, creates a room or picks one from
 * the list, starts the battle, may continue, and ends it with the members who cleared it. Three
 * ids run through these calls and must be kept apart: `multi_battle_id` names the battle to play,
 * `room_id` the room, and `multi_battle_result_id` one particular play of it. Yells and support
 * requests have calls of their own.
 */
#pragma once

#include "game/server/records/CommonRecords.h"
#include "game/server/records/MultiRecords.h"
#include "game/server/records/ProgressRecords.h"
#include "game/server/records/UserRecords.h"
#include "game/server/requests/Request.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// Co-op rooms, battles and yells.
namespace orvane::api {

// Gathers what the co-op entry screen needs in one reply, including whether there is something to
// resume and the id for reaching the room service.
struct MultiTopRequest {
    static constexpr std::string_view path = "multi/top";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        MultiResumeStatus multi_resume_status;
        int support_request_number = 0;
        std::vector<UserStamp> user_stamp_list;
        std::string app_id; // the room service's application id
    };
    RequestParam param;
};

struct MultiGetRequest {
    static constexpr std::string_view path = "multi/get";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<MultiBattleList> multi_battle_list;
    };
    RequestParam param;
};

// All rooms, or the one of `room_id`.
struct MultiGetRoomListRequest {
    static constexpr std::string_view path = "multi/get_room_list";
    // Goes together with the comparison in RequestParam: a param still at `room_id` 0 equals a
    // freshly built one and so counts as blank, while `room_id` 31 does not.
    static constexpr bool omitsBlankParam = true;
    struct RequestParam {
        int room_id = 0;
        // Defaulted, so a member added later is compared too without a change here, provided its
        // type can be compared.
        bool operator==(const RequestParam&) const = default;
    };
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<MultiMatchingRoomList> multi_room_list;
    };
    RequestParam param;
};

// Asks about a battle before a room is created or joined; no room is named, only which of the two
// is meant.
struct MultiStartCheckRequest {
    static constexpr std::string_view path = "multi/start_check";
    struct RequestParam {
        int multi_battle_id = 0;
        int generation_flag = 0; // 1 = creates the room, 0 = joins one
    };
    struct ResponseParam {
        UpdateUser update_user;
        MultiStartCheck multi_start_check;
    };
    RequestParam param;
};

// The reply yields both the room's id and the result id, which later calls such as
// MultiBreakupRequest ask for, so the caller has to keep them.
struct MultiCreateRequest {
    static constexpr std::string_view path = "multi/create";
    struct RequestParam {
        int multi_battle_id = 0;
        RequestParamMultiRoomConditions multi_room_conditions;
    };
    struct ResponseParam {
        UpdateUser update_user;
        int room_id = 0;
        int multi_battle_result_id = 0;
    };
    RequestParam param;
};

// Changes a room that already exists, so it needs the `room_id` from MultiCreateRequest or from
// the room list.
struct MultiUpdateRoomInfoRequest {
    static constexpr std::string_view path = "multi/update_room_info";
    struct RequestParam {
        int room_id = 0;
        RequestParamMultiUpdateRoomInfo multi_update_room_info;
    };
    using ResponseParam = UpdateUserOnly;
    RequestParam param;
};

// Names the play, the room and the user who generated it, so the caller must still have all three
// when the room is dissolved.
struct MultiBreakupRequest {
    static constexpr std::string_view path = "multi/breakup";
    struct RequestParam {
        int multi_battle_result_id = 0;
        int room_id = 0;
        std::int64_t generator_user_id = 0;
    };
    using ResponseParam = UpdateUserOnly;
    RequestParam param;
};

// Needs the result id as well as the battle id, since the same battle can be played many times.
// The reply carries the stage and the new stamina.
struct MultiStartRequest {
    static constexpr std::string_view path = "multi/start";
    struct RequestParam {
        int multi_battle_id = 0;
        std::int64_t multi_battle_result_id = 0;
        int party_no = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        MultiBattleStage multi_battle_stage;
        Stamina stamina;
    };
    RequestParam param;
};

// Names neither a battle nor a room; the request itself says only how to continue.
struct MultiContinueRequest {
    static constexpr std::string_view path = "multi/continue";
    struct RequestParam {
        int multi_continue_type = 0; // MULTI_CONTINUE_TYPE
    };
    struct ResponseParam {
        UpdateUser update_user;
        MultiContinue multi_continue;
    };
    RequestParam param;
};

// Reports the members who cleared the battle as a list, and identifies the battle by
// `multi_battle_id` without a result id.
struct MultiEndRequest {
    static constexpr std::string_view path = "multi/end";
    struct RequestParam {
        int multi_battle_id = 0;
        std::vector<RequestParamMultiClearMember> multi_clear_member;
    };
    struct ResponseParam {
        UpdateUser update_user;
        MultiResult multi_result;
    };
    RequestParam param;
};

struct MultiGetYellRequest {
    static constexpr std::string_view path = "multi/get_yell";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<MultiYell> multi_yell_list;
    };
    RequestParam param;
};

// Asks other players for support by type alone; MultiGetSupportRequestRequest is the reading side.
struct MultiSendSupportRequestRequest {
    static constexpr std::string_view path = "multi/send_support_request";
    struct RequestParam {
        int yell_type = 0; // MULTI_YELL_TYPE
    };
    using ResponseParam = UpdateUserOnly;
    RequestParam param;
};

struct MultiGetSupportRequestRequest {
    static constexpr std::string_view path = "multi/get_support_request";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        std::vector<MultiSupportRequest> multi_support_request_list;
    };
    RequestParam param;
};

// Returns the same treasure record as MultiSendYellRequest, but without sending a yell.
struct MultiGetYellTreasureRequest {
    static constexpr std::string_view path = "multi/get_yell_treasure";
    using RequestParam = NoMembers;
    struct ResponseParam {
        UpdateUser update_user;
        MultiYellTreasure multi_yell_treasure;
    };
    RequestParam param;
};

// The result id ties the yell to one play, so a yell cannot be sent with the battle id alone.
struct MultiSendYellRequest {
    static constexpr std::string_view path = "multi/send_yell";
    struct RequestParam {
        std::int64_t multi_battle_result_id = 0;
        int yell_type = 0; // MULTI_YELL_TYPE
    };
    struct ResponseParam {
        UpdateUser update_user;
        MultiYellTreasure multi_yell_treasure;
    };
    RequestParam param;
};

// Here the reply type is NoMembers, without the `update_user` that other replies carry. Code that
// handles replies in general must not rely on that member being there.
struct MultiAuthorizeRequest {
    static constexpr std::string_view path = "multi/authorize";
    struct RequestParam {
        std::string access_token;
    };
    using ResponseParam = NoMembers;
    RequestParam param;
};

} // namespace orvane::api
