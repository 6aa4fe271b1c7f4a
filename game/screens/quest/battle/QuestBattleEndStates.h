#pragma once

// The two ways on for a player whose last party has fallen.

#include "game/battle/scene/BattleStates.h"

namespace orvane {

// The party that a continue has restored rises again, and the battle waits for a tap.
class QuestBattleContinueState final : public BattleState {
public:
    void OnStart() override { NextAfter(Rise()); }

private:
    Task<> Rise();
};

// Gives up the map, on the server too, so that no later login resumes it.
class QuestBattleRetireState final : public BattleState {
public:
    void OnStart() override { NextAfter(Retire()); }

private:
    Task<> Retire();
};

} // namespace orvane
