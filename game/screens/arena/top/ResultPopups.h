#pragma once

#include "engine/base/Routine.h"
#include "engine/base/Shared.h"

namespace orvane {

struct ArenaStanding;

namespace api {
struct PvpTop;
}

// Tells what has happened since the last visit: how a ranking period ended, and then how the player's map has held.
// What the server merely repeats is not shown again until the next login.
Task<> ShowResultPopups(Shared<ArenaStanding> standing);
// For whoever else has asked for the standing. The server counts its news as told, so the device keeps them for the
// arena's next visit.
void KeepUntoldNews(const api::PvpTop& answer);

} // namespace orvane
