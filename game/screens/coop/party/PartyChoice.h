#pragma once

namespace orvane {

// The quest party that a player brings to a room.
struct PartyChoice {
    int partyNo = 1;
    int leaderCharacterId = 0;
};

} // namespace orvane
