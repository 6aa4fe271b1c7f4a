#pragma once

#include "engine/scene/Component.h"
#include "game/screens/coop/RoomReport.h"
#include "game/server/room/BattleMaster.h"

#include <deque>
#include <map>

namespace orvane {

class MultiBattleInfo;
class MultiBattleSceneController;
class MultiEnemyParty;
class MultiLog;

// A co-op battle's tie to its room. It lets the damage flow, shows what the others send, and gets back into the room in
// silence when the connection drops. It works in every state of the scene, until it is destroyed.
class MultiReceiver : public Component {
public:
    MultiReceiver(MultiBattleSceneController& scene, MultiEnemyParty& enemies);

    RoomFighter& Fighter() { return fighter; }

    // The fight begins: it asks for a slot, and from now on reports the damage once a second.
    void SyncStart();
    // Reports it now, and takes the enemies' HP from the room.
    void UpdateDamage();
    // Each frame of the fight. As the master, it asks the server for yells when the battle calls for them.
    void SeekYells();
    // It has given up on getting back into the room.
    bool IsLost() const { return isLost; }

    void OnCreate() override;
    void OnUpdate() override;

private:
    void Hear(const rpc::Call& call, int sender);
    bool IsInPace(const rpc::Call& call, int sender);
    void AddYellBuff(const rpc::AddYellBuff& yells);
    void CatchUpOnYells();
    Routine AskForYells();
    Routine PollYells();
    Routine StayInRoom();

    MultiBattleSceneController& scene;
    MultiEnemyParty& enemies;
    RoomFighter fighter;
    BattleMaster master;
    RoomReporter reports;
    Handle<MultiLog> log;
    Handle<MultiBattleInfo> info;
    std::map<std::pair<std::size_t, int>, double> lastStamps; // By the kind of call and the sender.
    std::map<int, int> knownYells;                            // Their numbers, by type.
    std::deque<int> wantedYells;                              // Types that the game server has yet to hear of.
    RunningRoutine asking;
    bool isLost = false;
};

} // namespace orvane
