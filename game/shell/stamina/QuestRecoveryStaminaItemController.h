#pragma once

#include "engine/base/Routine.h"
#include "game/server/records/UserRecords.h"

namespace orvane {

// What a player is offered whose stamina does not reach for a quest.
class QuestRecoveryStaminaItemController {
public:
    // Asks whether to use one of these items, and does so.
    static Task<> Offer(api::UserItem item, std::int64_t userQuestId);
    static Task<> TellOfNoItem();
};

} // namespace orvane
