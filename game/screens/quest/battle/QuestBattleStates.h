#pragma once

// The steps of a quest battle, from its music to its outcome. `QuestBattleSceneController` shows how they follow each
// other.

#include "game/battle/scene/BattleStates.h"

namespace orvane {

// Starts the music that suits the stage, or the attacker's grade.
class QuestBattleSoundLoadState final : public BattleState {
public:
    void OnStart() override;
};

class QuestBattleBackgroundLoadState final : public BattleState {
public:
    void OnStart() override { NextAfter(Load()); }

private:
    Task<> Load();
};

// Loads everybody whom the stage names. Who cannot be found is left to the next step to report.
class QuestBattleCharacterLoadState final : public BattleState {
public:
    void OnStart() override;
};

// Builds the battle and its screen. It reports "Back" when one of the sides has nobody.
class QuestBattleInitializeState final : public BattleState {
public:
    void OnStart() override;
};

// On a map that moves by itself, the battle needs no tap and plays by itself too.
class QuestBattleFadeInState final : public BattleFadeInState {
    bool StartsUnasked() override;
};

// The fight, from the opening or a continue until the rules have a result. A pause stops the battle in place, with the
// pause menu or the auto switch open over it.
class QuestBattleRunState final : public BattleState {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    void OnPause();
    Routine PauseForMenu();
    void EndPause();
    void OnEnemiesFell();
    void OnEscapeStarted();
    void OnFinished() override;
    bool IsPausedByPlayer() const;

    Handle<Node> escapeSign;
};

// Gives up the map, on the server too, so that no later login resumes it.
class QuestBattleRetireState final : public BattleState {
public:
    void OnStart() override { NextAfter(Retire()); }

private:
    Task<> Retire();
};

} // namespace orvane
