#pragma once

#include "game/server/room/RelayRoomData.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// Sets who may find and join a room. Only a room that is open can be kept for rankers. Its template lies
// in `MultiTopArchives::top`.
class MultiConditionSelectDialog : public CommonDialogBase {
public:
    struct OpenRoom {
        int roomId;
        int memberCount;
    };

    // Both give nothing when the dialog was closed. The first is for a room that is about to be created. The second
    // shows the room's id, and stays open until the game server has taken the change.
    static Task<std::optional<RoomCondition>> Choose();
    static Task<std::optional<RoomCondition>> Change(int roomId, RoomCondition condition, int memberCount);

    MultiConditionSelectDialog(RoomCondition condition, std::optional<OpenRoom> room)
        : condition(condition), room(room) {}

private:
    static Task<std::optional<RoomCondition>> Ask(RoomCondition condition, std::optional<OpenRoom> room);

    void Initialize() override;
    void BindSwitch(const std::string& name, bool& flag);
    Routine Confirm();

    RoomCondition condition;
    std::optional<OpenRoom> room;
    Pending<RoomCondition> chosen;
};

} // namespace orvane
