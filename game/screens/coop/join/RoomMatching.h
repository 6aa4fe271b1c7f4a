#pragma once

#include "engine/base/Routine.h"
#include "game/server/records/MultiRecords.h"
#include "game/server/room/CoopRoom.h"

namespace orvane {

// In place of a room's id.
inline constexpr int allRooms = -1;

// A room that both know: the game server has its quest, and the lobby its live values.
struct MultiTopRoomItemData {
    api::MultiMatchingRoomList matchingData;
    CoopRoom::Listing roomInfo;
};

// The game server's rooms, held against the lobby's.
struct RoomMatching {
    // Nothing after a refusal, which has been shown.
    static Task<std::optional<RoomMatching>> Fetch(int roomId);

    bool serverKnowsAny = false;
    std::vector<MultiTopRoomItemData> rooms; // In the server's order.
};

} // namespace orvane
