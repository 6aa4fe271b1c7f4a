#pragma once

#include "engine/base/Routine.h"
#include "engine/base/Shared.h"
#include "engine/draw/Sprite.h"
#include "game/server/records/ProgressRecords.h"

namespace orvane {

// What a row shows of another player.
struct FriendContentData {
    // With their icons. `idOfOther` is the member that names the other player; the second one is the viewer's.
    static Task<std::vector<Shared<FriendContentData>>> Load(std::vector<api::UserFriend> players,
                                                             std::int64_t api::UserFriend::* idOfOther);

    std::int64_t playerId = 0;
    api::UserFriend player;
    std::string lastLogin; // As "3時間前", at the moment of loading.
    SpritePtr faceIcon;
};

} // namespace orvane
