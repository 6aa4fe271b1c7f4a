#pragma once

#include "engine/base/Routine.h"
#include "engine/base/Signal.h"
#include "game/server/room/CoopRoom.h"

namespace orvane {

// The client's one connection to the room service. It lives from the co-op top through the waiting room into the
// battle, is polled at the start of each frame, and ends at a logout.
//
//     RelayManager::On<rpc::SendLog>(this, [this](const rpc::SendLog& log, int sender) { ... });
//     RelayManager::Room().Send(rpc::SendLog{text, type});
//     RelayManager::Data().SetUserPartyHp(RelayManager::Room().MySlot(), 80);
//     RelayManager::Room().UpdateRoomData();
class RelayManager {
public:
    static constexpr double SendIntervalTime = 1; // Seconds between two stamps.

    static CoopRoom& Room();
    static RelayRoomData& Data() { return Room().Data(); }

    static void SetAppID(std::string appId);
    // Connects and enters the lobby, unless it is connected. False when that fails.
    static Task<bool> Create();
    // One try to get back into the last room; true at once while it is in it.
    static Task<bool> Rejoin();
    // Ends when no request to the service is under way.
    static Until Answered();
    static bool IsConnected() { return Room().IsConnected(); }
    static void Disconnect() { Room().Disconnect(); }

    // Both are false, and send nothing, within the interval after the last stamp of either kind.
    static bool SendStampInRoom(int stampId);
    static bool SendStampBattle(int stampId);

    // `handle(call, senderActor)` hears every call of that type for as long as `owner` lives.
    template <class Call> static void On(const Owner* owner, std::function<void(const Call&, int)> handle) {
        Called().Connect(owner, [handle = std::move(handle)](const rpc::Call& call, int sender) {
            if (const Call* wanted = std::get_if<Call>(&call)) handle(*wanted, sender);
        });
    }
    static Signal<const rpc::Call&, int>& Called();
    static Signal<int>& ActorLeft();
    static Signal<>& MasterChanged();
};

} // namespace orvane
