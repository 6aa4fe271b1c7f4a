/*
 * Switches the draw state to a scope's camera on the way down the tree.
 */
#include "engine/draw/CameraScope.h"

#include "engine/scene/ElementType.h"

namespace orvane {

static const auto cameraScopeElement = ElementType::Behaviour<CameraScope>("CameraScope");

void CameraScope::Read(const Attributes& attributes) {
    if (attributes.Has("camera")) camera = attributes.Part<Camera>("camera");
}

void CameraScope::Enter(DrawState& state) {
    if (!camera) return;
    // Replaces what was handed down rather than multiplying it, or an outer camera would zoom a
    // second time.
    state.toCanvas = camera->View() * GetNode().WorldTransform();
    if (camera->Viewport()) state.clip = state.clip.Intersection(camera->AreaOnCanvas());
}

} // namespace orvane
