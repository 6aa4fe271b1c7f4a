#pragma once

#include "game/server/room/RelayRoomData.h"
#include "game/ui/dialog/ChoiceDialog.h"

namespace orvane {

// Sets who may find and join a room. Only a room that is open can be kept for rankers. Its template lies in
// `Archives::multiTop`.
class MultiConditionSelectDialog : public ChoiceDialog<RoomCondition> {
public:
    struct OpenRoom {
        int roomId;
        int memberCount;
    };

    // The first is for a room that is about to be created. The second shows the room's id, and stays open until the
    // game server has taken the change.
    static MultiConditionSelectDialog& Create();
    static MultiConditionSelectDialog& Create(RoomCondition condition, OpenRoom room);

    MultiConditionSelectDialog(RoomCondition condition, std::optional<OpenRoom> room)
        : condition(condition), room(room) {}

private:
    void Initialize() override;
    void BindSwitch(const std::string& name, bool& flag);
    Routine Confirm();

    RoomCondition condition;
    std::optional<OpenRoom> room;
};

} // namespace orvane
