#pragma once

#include "engine/draw/RenderTarget.h"
#include "engine/draw/ScreenPicture.h"

namespace orvane::test {

// A screen without a graphics card, which is brought up to date as the game's window is.
class FrugalScreen {
public:
    explicit FrugalScreen(float pixelsPerUnit = 1);

    enum class Work { None, Part, Whole };
    // Shows the world as it is now, and tells how much had to be drawn for it.
    Work Renew();
    // Compares the screen with a picture of the world that is drawn as a whole.
    int CountWrongPixels();

private:
    float pixelsPerUnit;
    ScreenPicture picture{false};
    RenderTarget screen;
    RenderTarget whole;
};

} // namespace orvane::test
