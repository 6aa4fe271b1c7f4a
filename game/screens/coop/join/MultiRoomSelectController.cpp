#include "game/screens/coop/join/MultiRoomSelectController.h"

#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/data/text/Localization.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/screens/coop/join/MultiRoomItemController.h"
#include "game/ui/Button.h"
#include "game/ui/InputLock.h"

namespace orvane {
namespace {

const auto multiRoomSelectCheck =
    PartsCheck::Of<MultiRoomSelectController::Parts>(Archives::multiTop, "MultiJoinSelect");

} // namespace

void MultiRoomSelectController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.emptyText->SetText(Localization::GetText(Labels::KEY_MULTI_BATTLE_10));
    parts.reload->Clicked.Connect(this, [this] { Reload(); });
}

void MultiRoomSelectController::OnEnable() {
    PlayNamed(GetNode(), "TweenIn");
}

void MultiRoomSelectController::Initialize(int searchedId, const std::vector<MultiTopRoomItemData>& rooms) {
    roomId = searchedId;
    SetRoomList(rooms);
}

void MultiRoomSelectController::Reload() {
    Start(Fetch());
}

// The row of a searched room stays as it is for as long as the server knows the room.
Routine MultiRoomSelectController::Fetch() {
    const InputHold hold;
    const std::optional<RoomMatching> found = co_await RoomMatching::Fetch(roomId);
    if (!found) co_return;
    if (roomId == allRooms || !found->serverKnowsAny) SetRoomList(found->rooms);
}

void MultiRoomSelectController::SetRoomList(const std::vector<MultiTopRoomItemData>& rooms) {
    parts.content->DestroyChildren();
    for (const MultiTopRoomItemData& room : rooms) {
        Node& row = Instantiate(MultiRoomItemController::templateName, *parts.content);
        row.SetName(fmt::format("Room{}", room.matchingData.room_id));
        row.Add<MultiRoomItemController>().Initialize(room, {this, [this, room] { Chosen.Fire(room); }});
    }
    parts.emptyText.SetActive(rooms.empty());
}

} // namespace orvane
