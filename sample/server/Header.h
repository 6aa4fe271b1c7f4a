#pragma once

#include "game/server/records/CommonRecords.h"
#include "sample/server/Tables.h"

namespace orvane::sample {

struct Player;

// What the header bar shows of a player, but for the news: see `HeaderWithNews`. Every area adds its badge, so this
// stands above all of them.
api::HeaderUi HeaderOf(Player& player, const Tables& tables, std::int64_t now);

} // namespace orvane::sample
