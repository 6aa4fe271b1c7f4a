/*
 * Keeps seconds and frames as distances from an origin, which a pause replaces by fixed readings.
 */
#include "game/framework/scene/GameTimer.h"

#include "engine/base/Clock.h"

#include <utility>

namespace orvane {

void GameTimer::Reset() {
    timeOrigin = Clock::Time();
    frameOrigin = Clock::FrameCount();
}

float GameTimer::Now() const {
    return pauseTime > 0 ? pauseTime : static_cast<float>(Clock::Time() - timeOrigin);
}

int GameTimer::Count() const {
    return pauseFrame > 0 ? pauseFrame : static_cast<int>(Clock::FrameCount() - frameOrigin);
}

void GameTimer::Pause() {
    pauseTime = Now();
    pauseFrame = Count();
}

void GameTimer::Resume() {
    // The origin moves so that the reading goes on: paused at 30 and resumed at clock time 200, it
    // becomes 170.
    timeOrigin = Clock::Time() - std::exchange(pauseTime, -1);
    frameOrigin = Clock::FrameCount() - std::exchange(pauseFrame, -1);
}

} // namespace orvane
