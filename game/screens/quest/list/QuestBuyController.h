#pragma once

#include "engine/base/Handle.h"
#include "engine/base/Routine.h"

namespace orvane {

class QuestContent;

// The purchase of a time-limited quest.
class QuestBuyController {
public:
    // Asks, pays and unlocks the row.
    static Task<> Buy(Handle<QuestContent> row);
};

} // namespace orvane
