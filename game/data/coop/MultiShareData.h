#pragma once

#include "engine/base/Shared.h"
#include "game/data/app/HandOver.h"
#include "game/server/records/MultiRecords.h"
#include "game/server/records/ProgressRecords.h"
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

// What the co-op scenes hand to each other: the top fills it, the battle and its result read it. A record stays until
// another replaces it.
struct MultiShareData {
    static MultiShareData& Get() { return HandOver<MultiShareData>(); }

    // Forgets the three ids.
    void Initialize() { multiBattleResultId = multiBattleId = roomId = 0; }

    int multiBattleId = 0;
    std::int64_t multiBattleResultId = 0; // In decimal, the room's name at the room service.
    int roomId = 0;                       // The five digits that players search for.
    bool isResume = false;                // The battle about to begin is one that was interrupted.
    Shared<api::MultiBattleStage> multiBattleStage;
    Shared<api::MultiResult> multiResult;
    MultiRoomProperty multiRoomProperty; // Nothing reads it yet: the result screen shows the server's record.
    std::vector<api::UserStamp> userStampList;
};

} // namespace orvane
