/*
 * Draws numbers from one generator service, which an installed source overrides, and scales them
 * to half-open ranges.
 */
#include "engine/base/Random.h"

#include "engine/base/Services.h"

#include <cmath>
#include <random>

namespace orvane {

namespace {

struct Generator {
    // The top 53 bits: the standard distributions differ from library to library.
    double Next() { return source ? source() : static_cast<double>(engine() >> 11) * 0x1p-53; }

    std::mt19937_64 engine{std::random_device()()};
    std::function<double()> source;
};

} // namespace

int Random::Range(int min, int max) {
    if (max <= min) return min;
    // The width is taken in double because `max - min` can overflow an int. Range(1, 7) with 0.5
    // drawn: floor(3.0) + 1 gives 4.
    const double offset = std::floor(Service<Generator>().Next() * (static_cast<double>(max) - min));
    return static_cast<int>(std::min(min + offset, max - 1.0));
}

float Random::Range(float min, float max) {
    if (max <= min) return min;
    const auto value = static_cast<float>(min + Service<Generator>().Next() * (max - min));
    // Narrowing to float can round up to `max` itself, hence the cap just below it.
    return std::min(value, std::nextafter(max, min));
}

void Random::Seed(std::uint64_t seed) {
    // Replaces the whole generator, so a source set earlier is dropped too.
    Service<Generator>() = {std::mt19937_64(seed), nullptr};
}

void Random::SetSource(std::function<double()> source) {
    Service<Generator>().source = std::move(source);
}

} // namespace orvane
