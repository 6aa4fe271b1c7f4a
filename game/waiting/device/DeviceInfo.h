#pragma once

#include "engine/draw/Screen.h"
#include "engine/platform/Platform.h"

namespace orvane {

// What the game may know of the device.
struct DeviceInfo {
    struct Hardware {
        static std::string UniqueId() { return Platform::DeviceId(); }
    };

    // In pixels.
    struct Screen {
        static int Width() { return static_cast<int>(orvane::Screen::Size().x); }
        static int Height() { return static_cast<int>(orvane::Screen::Size().y); }
    };
};

} // namespace orvane
