#pragma once

#include "game/server/Send.h"
#include "game/server/requests/MultiRequests.h"
#include "game/server/room/RelayRoomData.h"

namespace orvane {

inline api::MultiRoomConditions FlagsOf(RoomCondition condition) {
    return {.id_flag = condition.id, .follower_flag = condition.follower, .ranker_flag = condition.ranker};
}

// Tells the game server what its room list is to say of a room. The answer need not be awaited.
inline auto ReportRoom(int roomId, RoomCondition condition, int memberCount) {
    return Send(api::MultiUpdateRoomInfoRequest{{roomId, {FlagsOf(condition), memberCount}}}, {.isSingle = true});
}

} // namespace orvane
