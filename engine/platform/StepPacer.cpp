/*
 * Measures how far the world's real time lags behind the wall clock and turns that into steps.
 */
#include "engine/platform/StepPacer.h"

#include "engine/base/Clock.h"

#include <algorithm>

namespace orvane {

namespace {

constexpr int maxStepsPerPicture = 3;

} // namespace

int StepPacer::StepsDue(double now) {
    const double step = 1.0 / Clock::StepsPerSecond();
    const double behind = now - Clock::RealTime();
    // A lag of 3.5 steps gives 3 and leaves half a step for later; one of 100 steps skips 97 and
    // gives 3. A clock that is ahead gives 0.
    if (behind < (maxStepsPerPicture + 1) * step) return std::max(static_cast<int>(behind / step), 0);
    Clock::Skip(behind - maxStepsPerPicture * step);
    return maxStepsPerPicture;
}

double StepPacer::SecondsUntilNextStep(double now) {
    return std::max(Clock::RealTime() + 1.0 / Clock::StepsPerSecond() - now, 0.0);
}

} // namespace orvane
