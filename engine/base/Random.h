#pragma once

#include <cstdint>
#include <functional>

namespace orvane {

// The one source of random numbers. Tests seed it or put their own in its place.
class Random {
public:
    // From `min` up to, but without, `max`; `min` when the range is empty.
    static int Range(int min, int max);
    static float Range(float min, float max);

    static void Seed(std::uint64_t seed);
    // `source` gives numbers from 0 up to, but without, 1.
    static void SetSource(std::function<double()> source);
};

} // namespace orvane
