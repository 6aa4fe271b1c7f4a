#pragma once

#include "engine/draw/DrawScope.h"
#include "engine/draw/Drawable.h"

#include <vector>

namespace orvane {

struct DrawItem {
    // Whether the drawable lies under that point of the canvas and shows there.
    bool IsAt(Vec2 canvasPoint) const;

    Drawable* drawable;
    DrawState state;
};

// The one order in which the world is drawn and touched, from back to front: the scene, then each overlay; in each
// of them layer by layer; inside a layer by world z, far to near, then in tree order.
class DrawOrder {
public:
    // Of the world as it is now. The items hold until the tree changes.
    static std::vector<DrawItem> Collect();
};

// The drawables that catch touches at a point of the canvas, from front to back.
std::vector<Handle<Drawable>> DrawablesAt(Vec2 canvasPoint);

} // namespace orvane
