#include "engine/audio/Limiter.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace orvane {
namespace {

constexpr float secondsAhead = 0.005f;
constexpr float secondsOfRise = 0.2f; // From silence to the full volume.

} // namespace

Limiter::Limiter(int framesPerSecond)
    : ahead(std::max(1, static_cast<int>(secondsAhead * framesPerSecond))),
      gains(ahead.size()),
      rise(1 / (secondsOfRise * framesPerSecond)) {}

void Limiter::Apply(std::span<float> samples) {
    for (std::size_t index = 0; index + 1 < samples.size(); index += 2) {
        float& left = samples[index];
        float& right = samples[index + 1];
        const float height = std::max(std::abs(left), std::abs(right));
        if (height > ceiling) {
            gain = std::min(gain, ceiling / height);
            held = Delay();
        } else if (held > 0) {
            --held;
        } else {
            gain = std::min(gain + rise, 1.0f);
        }

        // The mean of what the frames ahead need is low enough for the one that leaves, and has no steps.
        const Frame leaving = std::exchange(ahead[next], {left, right, gain});
        next = (next + 1) % ahead.size();
        gains += static_cast<double>(gain) - leaving.gain;
        const float volume = static_cast<float>(gains / ahead.size());
        left = leaving.left * volume;
        right = leaving.right * volume;
    }
}

} // namespace orvane
