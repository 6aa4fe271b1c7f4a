#pragma once

#include "engine/draw/Bitmap.h"

namespace orvane {

class Batch;

// Turns the world into a picture.
class Renderer {
public:
    // Adds all that is visible to the batch, in the draw order. Only filters need the graphics device for this.
    static void Paint(Batch& batch);
    // Draws the canvas offscreen, one pixel a unit. It needs no display.
    static Bitmap Capture();
};

} // namespace orvane
