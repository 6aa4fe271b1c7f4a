#pragma once

#include "engine/scene/Component.h"

namespace orvane {

// Lets the button on the same node work while the input lock is held: whoever holds the lock may be waiting for it.
class IgnoreInputLock : public Component {};

} // namespace orvane
