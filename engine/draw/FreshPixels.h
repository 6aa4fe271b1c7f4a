#pragma once

namespace orvane {

// What one frame may make anew, of pictures, letters and films together, counted in a picture's pixels. What comes
// after that waits for the next frame, so content that asks for too much appears piece by piece and stops nothing.
class FreshPixels {
public:
    // False when this has to wait.
    static bool Take(float pixels);
};

} // namespace orvane
