#pragma once

// The two calls that every way into a co-op battle has in common. A refusal has been shown when they end.

#include "engine/base/Routine.h"

namespace orvane {

// Whether the player has the stamina to host that quest, or to join it. If not, the player has been told.
Task<bool> CheckStart(int multiBattleId, bool isHost);

// Pays, and leaves the stage and the ids in `MultiShareData`. Party 0 is that of an interrupted battle.
Task<bool> SetOut(int multiBattleId, std::int64_t resultId, int partyNo);

} // namespace orvane
