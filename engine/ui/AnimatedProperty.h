#pragma once

// What animation states and tweens have in common: the values of a node that move, and how templates spell them.

#include "engine/base/Easing.h"
#include "engine/scene/Node.h"

namespace orvane {

// Each is up to four numbers.
enum class AnimatedProperty {
    Position,      // x y, from its anchors
    LocalPosition, // x y z
    Scale,         // x y
    Rotation,      // x y z, in degrees
    Size,          // x y
    Opacity,       // x
    Color,         // r g b a of the first thing that it draws
    Fill,          // x, the drawn share of its image
    Active,        // x above one half shows the node
};

Vec4 GetProperty(const Node& node, AnimatedProperty property);
void SetProperty(Node& node, AnimatedProperty property, Vec4 value);

inline Vec4 Eased(Ease ease, Vec4 from, Vec4 to, float progress) {
    const float share = EaseCurve(ease, progress);
    return {Lerp(from.x, to.x, share), Lerp(from.y, to.y, share), Lerp(from.z, to.z, share), Lerp(from.w, to.w, share)};
}

// The attribute as a value of that property; one that is absent or malformed is logged.
Vec4 ReadProperty(const Attributes& attributes, std::string_view name, AnimatedProperty property);
Ease ReadEase(const Attributes& attributes);

} // namespace orvane
