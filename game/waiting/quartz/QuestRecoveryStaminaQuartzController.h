#pragma once

#include "engine/base/Routine.h"

#include <cstdint>

namespace orvane {

// The offer to recover stamina for Quartz. No screen makes it, and none should yet: the protocol has no call that would
// spend the Quartz, so a yes only reads the stamina again.
class QuestRecoveryStaminaQuartzController {
public:
    static Task<> Offer(std::int64_t userQuestId);
};

} // namespace orvane
