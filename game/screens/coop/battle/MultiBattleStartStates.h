#pragma once

// The steps of a co-op battle before its first turn, in their order. The first two may report "CallOff".

#include "game/screens/coop/battle/MultiBattleState.h"

namespace orvane {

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

} // namespace orvane
