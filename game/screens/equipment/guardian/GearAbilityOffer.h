#pragma once

#include "engine/base/Shared.h"
#include "game/data/equipment/GuardianData.h"

#include <vector>

namespace orvane {

class GuardianData;

// Which gear abilities a dialog lists, and in which order. The `Level()` of each is that at which the guardian learns
// it; one that no level teaches counts as known from level 1.
class GearAbilityOffer {
public:
    using Abilities = std::vector<GearAbilityData>;

    // For the slot of a `CommonConstant::BATTLE_MODE`: those of that mode, also the ones still to be learned, by
    // level. The defence slot takes any that is learned, by mode.
    static Abilities ForSlot(const GuardianData& guardian, int mode);
    // All that it knows or will learn, by level.
    static Abilities All(const GuardianData& guardian);
    // These, the latest first.
    static Abilities JustLearned(const GuardianData& guardian, Abilities learned);
};

} // namespace orvane
