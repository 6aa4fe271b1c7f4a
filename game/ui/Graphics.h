#pragma once

#include "engine/draw/Drawable.h"

#include <vector>

namespace orvane {

// The images and texts that show whenever `root` does, in tree order. It makes no difference whether it does now.
std::vector<Handle<Drawable>> ShownGraphics(const Node& root);

} // namespace orvane
