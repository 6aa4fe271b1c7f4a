#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "game/screens/coop/join/RoomMatching.h"

namespace orvane {

// One row of the room list: the quest, how many are there, what is left of the boss and of the time.
class MultiRoomItemController : public Component {
public:
    static constexpr char templateName[] = "MultiJoinContent";

    static bool IsJoinable(const MultiTopRoomItemData& room);
    // From 0 to 1; full until the battle has begun.
    static float BossHpShare(const RelayRoomData& room);

    void Initialize(const MultiTopRoomItemData& room, Callback<> onJoin);
};

} // namespace orvane
