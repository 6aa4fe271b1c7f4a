#pragma once

#include "engine/base/Signal.h"
#include "game/server/room/Gathering.h"

namespace orvane {

// Serves the waiting room's calls, from the co-op top until the battle has been loaded and its own receiver takes over.
// It keeps the member list, admits guests while this client is the master, and tells the screens what happens.
class MultiTopReceiver : public Owner {
public:
    // There is at most one; adding another ends it.
    static MultiTopReceiver& Add();
    static void Remove();
    MultiTopReceiver();

    void ResetReceiver();
    // What has been cheered while this client was still on its way into the battle.
    static std::vector<rpc::AddYellBuff> EarlyYells();
    // Adds the player to the list, and tells the others.
    void SetMyPlayerInfo(int partyNo, int leaderCharacterId);
    const std::vector<RoomMember>& MemberList() const { return gathering.Members(); }

    // The master's answer to this client's "JoinRoomCheck".
    Signal<bool> JoinAnswered;
    Signal<> MembersChanged;
    // Both with the member's user id. Whoever is not a member is not heard.
    Signal<bool, std::int64_t> ReadyChanged;
    Signal<int, std::int64_t> StampReceived;
    Signal<> BattleStarted;

private:
    void Hear(const rpc::Call& call, int sender);

    Gathering gathering;
    std::vector<rpc::AddYellBuff> earlyYells;
};

} // namespace orvane
