#pragma once

#include "engine/base/Routine.h"
#include "game/data/text/Localization.h"

namespace orvane {

// Tells a player who cannot pay for a recovery so, under that title, and leads to the shop if they wish. It ends when
// all of that has closed.
Task<> OfferQuartz(Labels title);

} // namespace orvane
