#pragma once

namespace orvane {

// Brings the app shell up on the booted framework, with the first scene on screen. Later calls do nothing.
class AppInitialize {
public:
    static void Initialize();
};

} // namespace orvane
