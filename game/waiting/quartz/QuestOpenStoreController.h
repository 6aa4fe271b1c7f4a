#pragma once

#include "engine/base/Routine.h"
#include "game/ui/Caption.h"

namespace orvane {

// The offer to go to the Quartz shop, in the caller's words.
class QuestOpenStoreController {
public:
    static Task<> Offer(Caption title, Caption description);
};

} // namespace orvane
