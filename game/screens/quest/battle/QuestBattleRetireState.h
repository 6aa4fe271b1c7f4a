#pragma once

#include "game/battle/scene/BattleStates.h"

namespace orvane {

// Gives up the map, on the server too, so that no later login resumes it.
class QuestBattleRetireState final : public BattleState {
public:
    void OnStart() override { NextAfter(Retire()); }

private:
    Task<> Retire();
};

} // namespace orvane
