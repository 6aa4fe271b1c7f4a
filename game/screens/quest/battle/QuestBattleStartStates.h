#pragma once

// The steps of a quest battle before its first turn, in their order.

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

} // namespace orvane
