#pragma once

#include "engine/scene/Node.h"

// The depths of a battle, which put the field, its effects and the HUD into one order. A smaller z is nearer.
namespace orvane::ChangeObjectPriority {

enum class ViewPriorityType {
    BG = 4999,
    BG_EFFECT = 3000,
    UNIT = 2000,
    UNIT_EFFECT = 1000,
    UI = -1000,
    UI_EFFECT = -2000,
    FRONT_EFFECT = -4000,
    CAMERA = -5000,
};

// Brings a node to that depth, wherever it hangs in the tree; `offset` moves it back from there.
inline void SetViewPriority(Node& target, ViewPriorityType priority, float offset = 0) {
    target.SetZ(target.Z() + static_cast<float>(priority) + offset - target.WorldZ());
}

} // namespace orvane::ChangeObjectPriority

namespace orvane {

using ChangeObjectPriority::SetViewPriority;
using ChangeObjectPriority::ViewPriorityType;

} // namespace orvane
