#pragma once

#include "sample/server/Call.h"

namespace orvane::sample {

struct StageBattle;

// Its enemies, each in its place and with all its HP.
api::EnemyParty MusterEnemies(const api::MasterPack& master, const StageBattle& battle, bool isBoss);

// Puts on each stage of a quest's map what awaits a party there: its enemies, their attribute, a caution, an item.
void PlaceEnemies(const Call& call, api::Map& map);

} // namespace orvane::sample
