#pragma once

#include "sample/server/Accounts.h"
#include "sample/server/Tables.h"

namespace orvane::sample {

// A new server makes the other players, so that nobody is alone in it. Once players have come, it keeps the neighbours
// that it has, whatever becomes of their table.
void SettleNeighbours(Accounts& accounts, Tables& tables, std::int64_t now);

// They have the first ids, from 1.
bool IsNeighbour(const Tables& tables, std::int64_t userId);

// When somebody was last here. Nobody plays the neighbours, so each seems to come at an hour of their own, every day.
std::int64_t LastVisit(const Tables& tables, std::int64_t userId, std::int64_t lastLoginTime, std::int64_t now);

} // namespace orvane::sample
