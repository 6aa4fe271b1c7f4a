#pragma once

#include "game/ui/Caption.h"

namespace orvane {

// Says in a window why the game cannot start, until the player has read it. Whoever started it from the desktop sees no
// terminal. It begins and ends a world of its own, which stores nothing; where there is no display, it does nothing.
void TellWhyItCannotStart(const Caption& reason);

} // namespace orvane
