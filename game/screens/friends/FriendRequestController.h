#pragma once

#include "engine/base/Routine.h"
#include "game/screens/friends/CommonPlayerInfo.h"

namespace orvane {

// The calls about other players. None of them holds the input; that is their callers' business.
class FriendRequestController {
public:
    // By the public key. Absent, and without a message, when the server refuses.
    static Task<Shared<PlayerRecord>> PlayerGet(std::string key);

    // Each waits behind the indicator. False after a refusal, whose message the player has read by then.
    static Task<bool> FollowAdd(std::int64_t id);
    static Task<bool> FollowCancel(std::int64_t id);
    static Task<bool> FavoriteAdd(std::int64_t id);
    static Task<bool> FavoriteRemove(std::int64_t id);
};

} // namespace orvane
