#pragma once

#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"

namespace orvane {

class Filter;
class Mask;

// What a node hands down to all that is drawn at and below it.
struct DrawState {
    Transform toCanvas; // From around the node's pivot to the canvas.
    Rect clip;          // On the canvas.
    float opacity = 1;
    float z = 0;
    int layerOrder = 0;
    const Mask* mask = nullptr;
    Filter* filter = nullptr;
};

// A component that changes how its node and all below it are drawn: a layer, a clip, a mask, a filter.
class DrawScope : public Component {
public:
    virtual void Enter(DrawState& state) = 0;
    virtual bool IsLayer() const { return false; }

    DrawScope* AsDrawScope() final { return this; }
};

} // namespace orvane
