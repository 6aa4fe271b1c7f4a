#pragma once

#include "engine/base/Geometry.h"
#include "engine/draw/Bitmap.h"

#include <string_view>

namespace orvane::test {

// The world as it looks now, drawn offscreen.
class Snapshot {
public:
    Snapshot();

    // The colour at a point of the canvas, whose origin is the middle.
    Color At(Vec2 point) const;
    void Save(std::string_view name) const; // As build/pictures/<name>.png.

private:
    Bitmap bitmap;
};

void SavePicture(const Bitmap& bitmap, std::string_view name);

// Draws the world as it is, without a step, to build/pictures/<name>.png.
void Picture(std::string_view name);

} // namespace orvane::test
