#include "engine/draw/Layer.h"

#include "engine/scene/ElementType.h"

namespace orvane {

static const auto layerElement = ElementType::Part<Layer>("Layer");

void Layer::Read(const Attributes& attributes) {
    CameraScope::Read(attributes);
    order = attributes.Int("order", order);
}

void Layer::Enter(DrawState& state) {
    state.layerOrder += order;
    CameraScope::Enter(state);
}

} // namespace orvane
