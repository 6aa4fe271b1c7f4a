#pragma once

#include "sample/server/Call.h"

namespace orvane::sample {

// Puts on each stage of a quest's map what awaits a party there: its enemies, their attribute, a caution, an item.
void PlaceEnemies(const Call& call, api::Map& map);

} // namespace orvane::sample
