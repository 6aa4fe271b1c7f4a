#pragma once

#include "sample/server/Accounts.h"
#include "sample/server/Tables.h"

namespace orvane::sample {

// Makes the other players, whom a new server has so that nobody is alone in it.
void SettleNeighbours(Accounts& accounts, const Tables& tables, std::int64_t now);

// A table that has grown since must not make neighbours of the players who came after them. What it has too much is
// left out.
void LeaveOutLateNeighbours(Documents& documents, Tables& tables);

// They have the first ids, from 1.
bool IsNeighbour(const Tables& tables, std::int64_t userId);

// When somebody was last here. Nobody plays the neighbours, so each seems to come at an hour of their own, every day.
std::int64_t LastVisit(const Tables& tables, std::int64_t userId, std::int64_t lastLoginTime, std::int64_t now);

} // namespace orvane::sample
