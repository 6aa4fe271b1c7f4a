/*
 * Keeps the blur's sharp spot fixed in the world by recomputing the filter's focus from the node's
 * current position at every update.
 */
#include "game/screens/home/parts/MapTextureBlur.h"

#include "engine/scene/Node.h"

namespace orvane {

void MapTextureBlur::Initialize(float size, Vec2 worldTarget, float radius) {
    filter = GetNode().GetOrAdd<Filter>();
    look = {.blur = size, .focusRadius = radius};
    target = worldTarget;
    OnUpdate();
}

void MapTextureBlur::OnUpdate() {
    if (!filter) return;
    // The focus is relative to the node: with the target at (388, -51) and the node at (100, 0) it
    // becomes (288, -51).
    look.focus = target - GetNode().WorldPosition();
    filter->SetLook(look);
}

} // namespace orvane
