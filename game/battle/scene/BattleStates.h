#pragma once

// The steps that are alike in the scenes of all battles.

#include "game/battle/scene/BattleSceneController.h"
#include "game/battle/show/StartProduction.h"

namespace orvane {

// A step of a battle's scene, with the short ways to its pieces.
class BattleState : public SceneProcState {
protected:
    BattleSceneController& Scene() const { return SceneController<BattleSceneController>(); }
    BattleContainer& Battle() const { return Scene().Battle(); }
    BattleSoundManager& Sound() const { return Scene().Sound(); }
    BattleField& Field() const { return Scene().Field(); }
    BattleHud& Hud() const { return Scene().Hud(); }

    // Reports "Next" when the work is done.
    void NextAfter(Task<> work) { Start(AwaitThenNext(std::move(work))); }

private:
    Routine AwaitThenNext(Task<> work);
};

// The opening: the cover opens, the enemies make their entrance and wait for a tap, the HUD slides in, and the
// invincible time, if there is any, is announced.
class BattleFadeInState : public BattleState {
public:
    void OnStart() override { NextAfter(Open()); }

protected:
    // True does without the player's tap, and without a word of it.
    virtual bool StartsUnasked() { return false; }
    // The entrance is over, and the party steps forward.
    virtual void ShowParty();

private:
    Task<> Open();
    Task<> PlayEntrance();
    std::vector<StartProduction::Entrant> Entrants() const;
};

// The party that a continue has restored rises again, and the battle waits for a tap.
class BattleContinueState final : public BattleState {
public:
    void OnStart() override { NextAfter(Rise()); }

private:
    Task<> Rise();
};

// Closes the cover on the way to the scene's `next`.
class BattleFadeOutState : public BattleState {
public:
    void OnStart() override { NextAfter(Close()); }

private:
    Task<> Close();
};

// Silences the battle and hands over to the next scene; it never reports.
class BattleFinishState : public BattleState {
public:
    void OnStart() override;
};

} // namespace orvane
