#pragma once

#include <string>

namespace orvane::test {

// Logs an error when the screen ignores the player for long while the network is at work, and nothing shows why: no
// cover, and no waiting indicator, which would appear by then.
class SilenceWatch {
public:
    // Once before each step.
    void Look(double seconds);

private:
    double silentFor = 0; // Seconds.
    std::string holder;   // Who holds the input since then.
};

} // namespace orvane::test
