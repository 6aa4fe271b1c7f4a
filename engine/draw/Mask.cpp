/*
 * Narrows the clip to the node's bounds and makes this mask the current one, replacing an outer
 * mask but keeping its clip.
 */
#include "engine/draw/Mask.h"

#include "engine/scene/ElementType.h"

namespace orvane {

static const auto maskElement = ElementType::Behaviour<Mask>("Mask");

void Mask::Read(const Attributes& attributes) {
    sprite = Sprite::Named(attributes.String("sprite"));
}

void Mask::Enter(DrawState& state) {
    if (!sprite) return;
    const Rect rect = GetNode().LocalRect();
    state.clip = state.clip.Intersection(state.toCanvas.Bounds(rect));
    state.mask = this;
    // Moving the origin to `rect.min` makes that corner zero.
    fromCanvas = (state.toCanvas * Transform{.origin = rect.min}).Inverse();
}

} // namespace orvane
