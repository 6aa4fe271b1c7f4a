#pragma once

#include "game/server/records/MasterTables.h"
#include "game/server/records/UserRecords.h"

namespace orvane::sample {

// How long somebody has been fighting since then. If the clock was put back meanwhile, nobody knows, and it counts as
// long enough for anything.
std::int64_t SecondsFought(std::int64_t since, std::int64_t now);

// The most damage that these characters could deal together within that time, by a wide margin. The clients fight the
// battles, so their reports are held against it.
std::int64_t MostDamage(const api::MasterPack& master, const std::vector<api::UserCharacter>& characters,
                        std::int64_t seconds);

} // namespace orvane::sample
