#pragma once

#include "engine/base/Routine.h"

namespace orvane {

namespace api {
struct PvpTop;
}

// For whoever has asked for the standing: the server tells its news once, so the device keeps them until the arena
// tells them. What a server merely repeats is not kept again until the next login.
void KeepNews(const api::PvpTop& answer);
// What has happened since the last visit: how a ranking period ended, and then how the player's map has held.
Task<> TellNews(bool isLegend);

} // namespace orvane
