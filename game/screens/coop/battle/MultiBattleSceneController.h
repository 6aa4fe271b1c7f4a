#pragma once

#include "game/battle/scene/BattleSceneController.h"

namespace orvane {

class MultiReceiver;
class MultiStampSelect;

// The battle of a co-op room. Each member fights its own copy of the enemies with its own party; their HP, the yells
// and the log are the room's. The stage comes from `MultiShareData`, and the result goes back there.
class MultiBattleSceneController final : public BattleSceneController {
public:
    Task<> Load();
    // The battle, its screen and its receiver. False when a side has nobody.
    bool Build();
    bool HasBattle() const { return bool(receiver); }
    MultiReceiver& Receiver() const { return *receiver; }
    // Brings in what only a running battle offers.
    void ShowStampSelect();

    // Every way out of the scene begins here, so that nobody stays behind in the room as a silent member.
    void LeaveRoom(SceneFlow::Trigger to);

private:
    void SceneStart() override;
    void RegisterStates();
    Routine PutStampsAway();

    LoadedAssets coopAssets;
    Handle<MultiReceiver> receiver;
    Handle<MultiStampSelect> stampTray;
    RunningRoutine forgottenStamps;
};

} // namespace orvane
