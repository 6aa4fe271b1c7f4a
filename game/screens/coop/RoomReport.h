#pragma once

#include "game/server/Send.h"
#include "game/server/requests/MultiRequests.h"
#include "game/server/room/RelayRoomData.h"

#include <utility>

namespace orvane {

inline api::MultiRoomConditions FlagsOf(RoomCondition condition) {
    return {.id_flag = condition.id, .follower_flag = condition.follower, .ranker_flag = condition.ranker};
}

// Tells the game server what its room list is to say of a room. The answer need not be awaited.
inline auto ReportRoom(int roomId, RoomCondition condition, int memberCount) {
    return Send(api::MultiUpdateRoomInfoRequest{{roomId, {FlagsOf(condition), memberCount}}}, {.isSingle = true});
}

// Reports a room whenever somebody comes or goes. While one report is under way only the latest waits, so that no crowd
// at the door holds up the player's other calls.
class RoomReporter : public Owner {
public:
    void Report(int roomId, RoomCondition condition, int memberCount) {
        latest = {roomId, condition, memberCount};
        if (!std::exchange(isReporting, true)) Start(SendReports());
    }

private:
    struct State {
        int roomId;
        RoomCondition condition;
        int memberCount;
    };

    Routine SendReports() {
        while (const auto state = std::exchange(latest, std::nullopt))
            co_await ReportRoom(state->roomId, state->condition, state->memberCount);
        isReporting = false;
    }

    std::optional<State> latest;
    bool isReporting = false;
};

} // namespace orvane
