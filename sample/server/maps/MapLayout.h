#pragma once

#include "game/server/records/MapRecords.h"
#include "sample/server/Tables.h"

namespace orvane::sample {

// The empty board of a map, from the tables "map", "map_stage" and "map_route": its ground, its stages with their
// pictures, and its routes. A map that is in no table has none of these.
api::Map LayOutMap(const Tables& tables, int mapId);

// The stages from the start to the boss by the shortest way, without the start. None when there is no way.
std::vector<int> WayToTheBoss(const api::Map& map);

} // namespace orvane::sample
