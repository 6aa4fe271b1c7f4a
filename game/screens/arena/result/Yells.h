#pragma once

#include "engine/base/Routine.h"
#include "game/server/records/ResultRecords.h"

namespace orvane {

// Lets the player cheer the defender, if any yell is left today, and tells how near the day's reward is.
Task<> OfferYell(std::vector<api::YellPoint> yells);

} // namespace orvane
