#pragma once

#include "game/server/Send.h"
#include "game/server/requests/MultiRequests.h"
#include "game/server/room/RelayRoomData.h"

#include <utility>

namespace orvane {

inline api::MultiRoomConditions FlagsOf(RoomCondition condition) {
    return {.id_flag = condition.id, .follower_flag = condition.follower, .ranker_flag = condition.ranker};
}

// Tells the game server what its room list is to say of a room.
inline auto ReportRoom(int roomId, RoomCondition condition, int memberCount, bool isQuiet = false) {
    return Send(api::MultiUpdateRoomInfoRequest{{.room_id = roomId,
                                                 .multi_update_room_info = {.multi_room_conditions = FlagsOf(condition),
                                                                            .now_join_number = memberCount}}},
                {.isSingle = true, .isQuiet = isQuiet});
}

// Reports a room whenever somebody comes or goes. While one report is under way only the latest waits, so that no crowd
// at the door holds up the player's other calls. One that is lost is sent again.
class RoomReporter : public Owner {
public:
    void Report(int roomId, RoomCondition condition, int memberCount) {
        latest = {roomId, condition, memberCount};
        if (!std::exchange(isReporting, true)) Start(SendReports());
    }

private:
    static constexpr float secondsUntilRetry = 5;
    struct State {
        int roomId;
        RoomCondition condition;
        int memberCount;
    };

    Routine SendReports() {
        while (const auto state = std::exchange(latest, std::nullopt)) {
            const auto answer = co_await ReportRoom(state->roomId, state->condition, state->memberCount, true);
            if (!answer.WasLost()) continue;
            co_await Seconds(secondsUntilRetry);
            if (!latest) latest = state;
        }
        isReporting = false;
    }

    std::optional<State> latest;
    bool isReporting = false;
};

} // namespace orvane
