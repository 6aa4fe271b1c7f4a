#pragma once

#include "game/screens/coop/battle/MultiBattleState.h"

namespace orvane {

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
