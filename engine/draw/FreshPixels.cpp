#include "engine/draw/FreshPixels.h"

#include "engine/base/Clock.h"
#include "engine/base/Services.h"

#include <utility>

namespace orvane {
namespace {

constexpr float mostInFrame = 1 << 24; // A fifth of a second. The sample takes 6 million at most.

struct Taken {
    std::int64_t frame = 0;
    float pixels = 0;
};

} // namespace

bool FreshPixels::Take(float pixels) {
    Taken& taken = Service<Taken>();
    if (std::exchange(taken.frame, Clock::FrameCount()) != Clock::FrameCount()) taken.pixels = 0;
    if (taken.pixels >= mostInFrame) return false;
    taken.pixels += pixels;
    return true;
}

} // namespace orvane
