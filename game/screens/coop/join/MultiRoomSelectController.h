#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/screens/coop/join/RoomMatching.h"
#include "game/ui/Button.h"

namespace orvane {

// The list of other players' rooms: all of them, or those of one id. A row shows its room as it was when the list was
// fetched.
class MultiRoomSelectController : public Component {
public:
    void Initialize(int searchedId, const std::vector<MultiTopRoomItemData>& rooms);
    void Reload();

    // Only a row with a free place can be chosen.
    Signal<const MultiTopRoomItemData&> Chosen;

    void OnCreate() override;
    void OnEnable() override;

    struct Parts {
        Part<Button> reload{"Reload"};
        Part<Node> content{"Content"};
        Part<Text> emptyText{"EmptyText"};
    };

private:
    Routine Fetch();
    void SetRoomList(const std::vector<MultiTopRoomItemData>& rooms);

    Parts parts;
    int roomId = allRooms;
};

} // namespace orvane
