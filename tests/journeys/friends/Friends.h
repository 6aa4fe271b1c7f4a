#pragma once

// What the journeys and errands through the profile and the friends screen share.

#include "tests/support/Lists.h"
#include "tests/support/Road.h"

namespace orvane::test {

// On the friends screen: changes to the search, and searches for that player.
void SearchFor(Journey& journey, std::int64_t userId);

// Lets the players with the ids from 1 to `count` follow the journey's player.
void GainFollowers(Journey& journey, int count);

} // namespace orvane::test
