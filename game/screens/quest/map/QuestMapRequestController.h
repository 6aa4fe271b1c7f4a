#pragma once

#include "engine/base/Routine.h"

namespace orvane {

// The calls that a map makes. Each writes its answer into the stores and tells whether the server agreed; after a
// refusal the player has been told why.
class QuestMapRequestController {
public:
    // The map does without missions that are refused, and says nothing of it.
    static Task<> MissionRequest();

    // The rest show the waiting indicator.
    static Task<bool> SortieRequest(int startStageId, int partyNo);
    static Task<bool> BattleStartRequest(int stageId, int partyNo);
    static Task<bool> RecoveryRequest();
    static Task<bool> RetireRequest();
};

} // namespace orvane
