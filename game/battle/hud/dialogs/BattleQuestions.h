#pragma once

// The two questions before a battle or a map is given up. In both the yellow button stays and the white one goes on,
// so that a hasty tap costs nothing.

#include "engine/base/Routine.h"

namespace orvane {

// Whether to leave this battle for the map.
Task<bool> AskToLeave();
// Whether to give up the whole map. It tells what that costs on the map that is being played.
Task<bool> AskToRetire();

} // namespace orvane
