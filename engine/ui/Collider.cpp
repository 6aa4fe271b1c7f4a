/*
 * Finds the collider under a point by searching the collected draw items, and answers with the
 * node's rectangle wherever no box was given.
 */
#include "engine/ui/Collider.h"

#include "engine/draw/DrawOrder.h"
#include "engine/scene/ElementType.h"

namespace orvane {

namespace {
const auto colliderElement = ElementType::Behaviour<Collider>("Collider");
}

Handle<Collider> Collider::At(Vec2 canvasPoint) {
    const std::vector<DrawItem> items = DrawOrder::Collect();
    // The items are walked from last to first, so the first match is the front-most.
    for (auto item = items.rbegin(); item != items.rend(); ++item) {
        auto* collider = dynamic_cast<Collider*>(item->drawable);
        if (collider && item->IsAt(canvasPoint)) return collider;
    }
    return nullptr;
}

Rect Collider::Box() const {
    return box ? *box : GetNode().LocalRect();
}

void Collider::Read(const Attributes& attributes) {
    // A center without a box has no effect.
    if (attributes.Has("box")) SetBox(attributes.Vector("center"), attributes.Vector("box"));
    blocks = attributes.Bool("blocks");
}

} // namespace orvane
