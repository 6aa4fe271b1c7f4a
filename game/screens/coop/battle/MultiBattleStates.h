#pragma once

// The steps of a co-op battle, in their order. Loading and synchronising may report "CallOff".

#include "game/battle/rules/BattleTypes.h"
#include "game/battle/scene/BattleStates.h"
#include "game/screens/coop/battle/MultiBattleSceneController.h"
#include "game/screens/coop/battle/MultiReceiver.h"

namespace orvane {

class CommonDialogYesNo;

// A step of the co-op battle's scene, with the short ways to its room.
class MultiBattleState : public BattleState {
protected:
    MultiBattleSceneController& Coop() const { return SceneController<MultiBattleSceneController>(); }
    MultiReceiver& Receiver() const { return Coop().Receiver(); }
    RoomFighter& Fighter() const { return Receiver().Fighter(); }
};

// Loads and builds the battle.
class MultiBattleLoadState final : public MultiBattleState {
public:
    void OnStart() override { Start(Load()); }

private:
    Routine Load();
};

// Waits under the cover until the master has opened the battle, or this client has become master and does.
class MultiBattleSyncState final : public MultiBattleState {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    double latest = 0;
};

// The boss's entrance. It waits for no tap, since the room's time is running.
class MultiBattleFadeInState final : public BattleFadeInState {
    bool StartsUnasked() override { return true; }
    void ShowParty() override;
};

// There is no battle to fight, or no room any more. It says so and leads to the co-op top, which knows the way back
// into a battle that goes on, and to the result of one that is over.
class MultiBattleCalledOffState final : public MultiBattleState {
public:
    void OnStart() override { NextAfter(Explain()); }

private:
    Task<> Explain();
};

// The fight, from the opening or a retry until the room's enemies have fallen or its time is up. Nothing pauses it. A
// party that is wiped out stays here, and may still win by the others' hands; it reports "Retry" once the server has
// granted one, or "GiveUp".
class MultiBattleRunState final : public MultiBattleState {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    void EnterTheRoomsFight();
    void ConnectButtons();
    void LetPartyAct(bool mayAct);
    void Decide(BattleResult::EndState endState);
    void OnFinished() override;

    Routine ShowMenu();
    Routine ChangeConditions();

    Routine Fall();
    Routine OfferRetry(bool waitsForClick);
    void ShowPrice();
    Task<> AwaitClick();
    Task<bool> BuyRetry();

    bool isExtinction = false;
    Handle<CommonDialogYesNo> offer;
    bool isOfferFree = false;
    Handle<Node> clickCatcher;
};

// Closes the room and reports all members' damage to the server, shows the victory or that the time is up, and leaves.
// After a refusal it leads to the co-op top, which asks for the result again.
class MultiBattleResultState final : public MultiBattleState {
public:
    void OnStart() override { NextAfter(Conclude()); }

private:
    Task<> Conclude();
    Task<> AwaitLastHits();
    Task<> ShowWin();
    Task<> ShowTimeOver();
};

} // namespace orvane
