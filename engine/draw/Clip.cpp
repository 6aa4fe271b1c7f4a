/*
 * Narrows the inherited clip by the node's rectangle; a turned one clips by its upright bounds.
 */
#include "engine/draw/Clip.h"

#include "engine/scene/ElementType.h"

namespace orvane {

static const auto clipElement = ElementType::Behaviour<Clip>("Clip");

void Clip::Enter(DrawState& state) {
    state.clip = state.clip.Intersection(state.toCanvas.Bounds(GetNode().LocalRect()));
}

} // namespace orvane
