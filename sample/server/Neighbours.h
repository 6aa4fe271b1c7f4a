#pragma once

#include "sample/server/Accounts.h"
#include "sample/server/Tables.h"

namespace orvane::sample {

// Makes the other players, whom a new server has so that nobody is alone in it.
void SettleNeighbours(Accounts& accounts, const Tables& tables, std::int64_t now);

// They have the first ids, from 1.
bool IsNeighbour(const Tables& tables, std::int64_t userId);

} // namespace orvane::sample
