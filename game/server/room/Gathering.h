#pragma once

#include "game/server/room/CoopRoom.h"

#include <set>

namespace orvane {

// Somebody in a waiting room, as they have announced themselves.
struct RoomMember {
    int actor = 0;
    std::int64_t userId = 0;
    int characterId = 0;
    std::string userName;
    int rank = 0;
    int partyNo = 0;
    int leaderCharacterId = 0;
    bool isReady = false;
};

// Who is in a waiting room, and what each client owes the others there: the master admits up to four, a newcomer
// announces itself, and everybody answers the newcomer.
class Gathering {
public:
    explicit Gathering(CoopRoom& room) : room(room) {}

    // Before entering a room.
    void Reset();
    // Adds the own member, and tells whoever else is there.
    void Announce(RoomMember self);

    // Each is true when the list has changed.
    bool Hear(const rpc::Call& call, int sender);
    bool Remove(int actor);

    // In the order in which they became known; at most four.
    const std::vector<RoomMember>& Members() const { return members; }
    const RoomMember* Find(int actor) const;

private:
    void Admit(int actor, std::int64_t userId);
    bool Add(int actor, const rpc::ReceivePlayerInfo& info);

    CoopRoom& room;
    std::vector<RoomMember> members;
    std::set<int> seated; // Actors: the members, and those who were admitted and have not announced themselves yet.
};

} // namespace orvane
