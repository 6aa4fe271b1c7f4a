#pragma once

#include "engine/base/Routine.h"
#include "engine/base/Shared.h"
#include "game/server/records/PvpRecords.h"

namespace orvane {

// Says why the challenge points cannot be bought back, or asks whether to, and buys them. It gives the new points, with
// the header's Quartz brought up to date, or nothing.
Task<Shared<api::PvpPoint>> OfferChallengeRecovery(api::PvpPoint points);

} // namespace orvane
