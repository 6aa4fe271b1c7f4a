#pragma once

#include "engine/draw/Drawable.h"

#include <vector>

namespace orvane {

// The images and texts that show whenever `root` does, in tree order. It makes no difference whether it does now.
std::vector<Handle<Drawable>> ShownGraphics(const Node& root);

template <class Graphic> Handle<Graphic> FirstShown(const Node& root) {
    for (const Handle<Drawable>& graphic : ShownGraphics(root))
        if (auto* match = dynamic_cast<Graphic*>(graphic.Get())) return match;
    return nullptr;
}

} // namespace orvane
