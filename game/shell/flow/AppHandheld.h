#pragma once

namespace orvane {

// The device in the player's hand.
class AppHandheld {
public:
    // One short vibration.
    static void Vibrate();
};

} // namespace orvane
