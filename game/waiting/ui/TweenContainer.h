#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

namespace orvane {

// Starts all the tweens of its node together.
class TweenContainer : public Component {
public:
    // `finished` runs when the last of them, in the template's order, has ended. Without tweens it never does.
    void TweenStartAll(Callback<> finished);
};

} // namespace orvane
