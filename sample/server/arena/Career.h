#pragma once

#include "sample/server/Call.h"

namespace orvane::sample {

// Fills in what a player's profile says of the arena: the grade, attacks won and lost, and a legend's place.
void DescribeCareer(const Call& call, const Player& player, api::PlayerInformation& profile);

} // namespace orvane::sample
