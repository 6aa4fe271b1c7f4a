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
// For another screen that has asked for the standing. The server may count its news as told from the next login on, so
// the device keeps them for the arena.
void KeepUntoldNews(const api::PvpTop& answer);

} // namespace orvane
