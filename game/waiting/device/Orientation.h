#pragma once

#include "engine/base/Services.h"

namespace orvane {

// How the device is held, and which way up the picture is wanted. A desktop has no sensor and does not turn its
// window, so there both stay as they are set.
class Orientation {
public:
    enum class Side { Unknown, Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight, FaceUp, FaceDown };

    static Side OfDevice() { return Service<Orientation>().device; }
    static void ReportDevice(Side side) { Service<Orientation>().device = side; }

    static Side OfScreen() { return Service<Orientation>().screen; }
    static void SetScreen(Side side) { Service<Orientation>().screen = side; }

private:
    Side device = Side::LandscapeLeft;
    Side screen = Side::LandscapeLeft;
};

} // namespace orvane
