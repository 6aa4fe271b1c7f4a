#pragma once

#include "engine/draw/Batch.h"

namespace orvane {

// What the screen shows of the world. Without a graphics card every pixel costs a processor's time, so it then keeps a
// copy, in which the next picture replaces only what changed, and lets pass what hardly anybody would see.
//
//     if (const Batch* picture = screen.Renew(Screen::PixelsPerUnit())) device.Present(*picture, Screen::Viewport());
class ScreenPicture {
public:
    explicit ScreenPicture(bool hasGraphicsCard) : hasGraphicsCard(hasGraphicsCard) {}

    // Paints the world. Gives what draws that picture with the least work; null if the screen may stay as it is.
    const Batch* Renew(float pixelsPerUnit);
    // The screen has lost its picture.
    void Forget() { shownTextures.reset(); }

private:
    const Batch* Retouch();

    bool hasGraphicsCard;
    Batch painted;
    Batch shown;
    std::optional<std::uint64_t> shownTextures;
    int passedOver = 0; // Pictures that hardly differed, since the last one shown.

    std::shared_ptr<RenderTarget> copy; // Of what `shown` looks like; none after a picture of which much changed.
    Batch copied;                       // Draws it.
};

} // namespace orvane
