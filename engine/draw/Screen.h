#pragma once

#include "engine/base/Geometry.h"

namespace orvane {

// The window's pixels, counted from its lower left corner. The canvas, whose origin is its middle, is shown as large
// as fits, between black bars. Without a window the screen is as big as the canvas.
class Screen {
public:
    static Vec2 Size();
    static void SetSize(Vec2 pixels);

    // False while the window is minimised: the player sees nothing of the game.
    static bool IsInView();
    static void SetInView(bool value);

    static float PixelsPerUnit();
    static Rect Viewport(); // The pixels that show the canvas.

    static Vec2 ToCanvas(Vec2 pixel);
    static Vec2 FromCanvas(Vec2 point);
};

} // namespace orvane
