#pragma once

#include "engine/base/Routine.h"
#include "engine/base/Shared.h"

namespace orvane {

struct ArenaStanding;

// Tells what has happened since the last visit: how a ranking period ended, and then how the player's map has held.
// What the server merely repeats is not shown again until the next login.
Task<> ShowResultPopups(Shared<ArenaStanding> standing);

} // namespace orvane
