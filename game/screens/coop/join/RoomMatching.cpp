#include "game/screens/coop/join/RoomMatching.h"

#include "game/data/coop/RelayManager.h"
#include "game/server/Send.h"
#include "game/server/requests/MultiRequests.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

Task<std::optional<RoomMatching>> RoomMatching::Fetch(int roomId) {
    const WaitingIndicator waiting;
    // A player who has just left a room is still on the way to the lobby, and until then counts as present.
    co_await RelayManager::Answered();
    RelayManager::Room().AskForRoomList();
    const auto answer = co_await Send(api::MultiGetRoomListRequest{{roomId == allRooms ? 0 : roomId}});
    if (!answer) co_return std::nullopt;
    co_await RelayManager::Answered();

    RoomMatching matching{.serverKnowsAny = !answer->multi_room_list.empty()};
    for (const api::MultiMatchingRoomList& known : answer->multi_room_list)
        for (const CoopRoom::Listing& listed : RelayManager::Room().RoomList())
            if (listed.data.GetRoomId() == known.room_id) matching.rooms.push_back({known, listed});
    co_return matching;
}

} // namespace orvane
