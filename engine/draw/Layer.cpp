/*
 * Switches a subtree to another camera and, for a layer, shifts its place in the draw order. Layer
 * extends both steps of CameraScope, and its order counts even without a camera.
 */
#include "engine/draw/Layer.h"

#include "engine/scene/ElementType.h"

namespace orvane {
namespace {

const auto cameraScopeElement = ElementType::Behaviour<CameraScope>("CameraScope");
const auto layerElement = ElementType::Part<Layer>("Layer");

} // namespace

void CameraScope::Read(const Attributes& attributes) {
    if (attributes.Has("camera")) camera = attributes.Part<Camera>("camera");
}

void CameraScope::Enter(DrawState& state) {
    if (!camera) return;
    // Replaces the inherited transform instead of adding to it, while the clip below can only
    // shrink.
    state.toCanvas = camera->View() * GetNode().WorldTransform();
    if (camera->Viewport()) state.clip = state.clip.Intersection(camera->AreaOnCanvas());
}

void Layer::Read(const Attributes& attributes) {
    CameraScope::Read(attributes);
    order = attributes.Int("order", order);
}

void Layer::Enter(DrawState& state) {
    state.layerOrder += order;
    CameraScope::Enter(state);
}

} // namespace orvane
