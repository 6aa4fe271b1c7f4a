/*
 * Decides by the node's rectangle whether a point lies on a drawable, and reads its shared look
 * from attributes.
 */
#include "engine/draw/Drawable.h"

#include "engine/scene/Attributes.h"

namespace orvane {

bool Drawable::Contains(Vec2 point) const {
    const Rect rect = GetNode().LocalRect();
    // An empty rectangle holds no point.
    return !rect.IsEmpty() && rect.Contains(point);
}

void Drawable::Read(const Attributes& attributes) {
    color = attributes.GetColor("color", color);
    darkTint = attributes.GetColor("dark", darkTint);
    additive = attributes.Bool("additive", additive);
    catchesTouches = attributes.Bool("touch", catchesTouches);
}

} // namespace orvane
