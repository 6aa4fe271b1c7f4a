#pragma once

#include "engine/base/Routine.h"
#include "engine/base/Signal.h"
#include "engine/scene/Component.h"
#include "game/screens/coop/join/RoomMatching.h"

namespace orvane {

// The four doors of the co-op top: recruit, join, search by id, and the yell treasure box. It fetches what lies behind
// a door, and the scene shows it.
class MultiTopPanelController : public Component {
public:
    explicit MultiTopPanelController(int supportRequestNumber) : supportRequestNumber(supportRequestNumber) {}

    Signal<const std::vector<api::MultiBattleList>&> QuestsFetched;
    // With the id that was searched, or `allRooms`.
    Signal<int, const std::vector<MultiTopRoomItemData>&> RoomsFound;
    Signal<> YellClicked;

    void OnCreate() override;
    void OnEnable() override;

private:
    Routine FetchQuests();
    Routine FetchRooms(int roomId);
    Routine SearchById();

    int supportRequestNumber;
};

} // namespace orvane
