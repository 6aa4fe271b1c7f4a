#pragma once

#include "game/server/records/MapRecords.h"
#include "sample/server/Tables.h"

namespace orvane::sample {

// The empty board of a map, from the tables "map", "map_stage" and "map_route": its ground, its stages with their
// pictures, and its routes. An unknown map rejects the call.
api::Map LayOutMap(const Tables& tables, int mapId);

} // namespace orvane::sample
