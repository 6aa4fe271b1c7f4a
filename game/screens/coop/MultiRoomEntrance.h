#pragma once

#include "engine/base/Handle.h"
#include "engine/base/Routine.h"
#include "engine/base/Signal.h"
#include "game/screens/coop/join/RoomMatching.h"
#include "game/screens/coop/meetup/MultiMeetUp.h"

namespace orvane {

class MultiPartySelectDialog;
struct PartyChoice;

// The two ways from a list into a room. A host chooses the conditions and a party, and creates the room at the game
// server and the room service. A guest chooses a party, joins, and asks the master for a place. Both come to the
// waiting room; a guest whose room is already fighting goes straight to the battle.
class MultiRoomEntrance : public Owner {
public:
    MultiRoomEntrance(Node& canvas, MultiTopReceiver& receiver);

    void Recruit(const api::MultiBattleList& quest);
    void Join(const MultiTopRoomItemData& room);

    // The battle is being paid for.
    bool IsSettingOut() const;
    // Ends whatever is under way, here and in the waiting room.
    void Halt();

    // The waiting room has opened, and closed again (true for its host); the player was not let in, and knows it; or
    // has paid and is off to the battle.
    Signal<> Entered;
    Signal<bool> Left;
    Signal<> TurnedAway;
    Signal<> Departed;

private:
    enum class Admission { Granted, Full, Refused, Unreachable };

    Routine ChooseAsHost(api::MultiBattleList quest);
    Routine CreateRoom(api::MultiBattleList quest, RoomCondition condition, PartyChoice party);
    Routine ChooseAsGuest(MultiTopRoomItemData room);
    Routine JoinRoom(MultiTopRoomItemData room, PartyChoice party);
    Task<Admission> GetIn(MultiTopRoomItemData room);
    Task<bool> AskMaster();
    Routine JoinBattle(int multiBattleId, int partyNo);
    Task<> TurnBack(Admission reason);
    void OpenWaitingRoom(MultiMeetUp::Setup setup, PartyChoice party);

    Handle<Node> canvas;
    Handle<MultiTopReceiver> receiver;
    Handle<MultiPartySelectDialog> partyDialog;
    Handle<MultiMeetUp> meetUp;
    bool isJoiningBattle = false;
};

} // namespace orvane
