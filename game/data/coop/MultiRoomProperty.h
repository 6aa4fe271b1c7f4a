#pragma once

#include "game/server/room/RelayRoomData.h"

namespace orvane {

// A room's table as it stood when its battle ended.
struct MultiRoomProperty {
    struct MultiPlayerData {
        std::int64_t userId = 0;
        std::string name;
        std::array<int, RelayRoomData::EnemyCount> totalDamage{};
        int retriesLeft = 0;
        int debuffCount = 0;
        int deleteBuffCount = 0;
        int supportCount = 0;
        int userStatus = 0;
        int partyHp = 0;
    };

    MultiRoomProperty() = default;
    explicit MultiRoomProperty(const RelayRoomData& room);

    RelayRoomData room;                        // What concerns the whole room is read here.
    std::vector<MultiPlayerData> multiMembers; // Everybody who has had a slot, in the order of the slots.
};

} // namespace orvane
