#include "engine/draw/Layer.h"

#include "engine/scene/ElementType.h"

namespace orvane {

static const auto element = ElementType::Part<Layer>("Layer");

void Layer::Read(const Attributes& attributes) {
    if (attributes.Has("camera")) camera = attributes.Part<Camera>("camera");
    order = attributes.Int("order", order);
}

void Layer::Enter(DrawState& state) {
    state.layerOrder += order;
    if (camera) state.toCanvas = camera->View() * GetNode().WorldTransform();
    if (camera && camera->Viewport()) state.clip = state.clip.Intersection(camera->AreaOnCanvas());
}

} // namespace orvane
