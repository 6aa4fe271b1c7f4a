#pragma once

#include "engine/base/Routine.h"
#include "engine/scene/Component.h"

namespace orvane {

// A treasure chest that drops and bursts open. It lies on an instance of "TreasureBoxOpen".
class GetRareTreasureController : public Component {
public:
    // Ends a moment after the chest has opened; at once for a `TREASURE_BOX_RARITY` that has no chest.
    Task<> PlayTreasure(int rarity);
};

} // namespace orvane
