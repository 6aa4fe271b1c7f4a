#pragma once

#include "sample/server/Player.h"

namespace orvane::test {

class Journey;

// Expects all that the client knows of the player's possessions to be what the server has booked.
void ExpectClientToKnowAllOf(const sample::Player& player);

// From home and back, over the screens with counts on them: expects each count to be the server's.
void CompareTheScreensWithTheServer(Journey& journey);

} // namespace orvane::test
