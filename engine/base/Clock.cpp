/*
 * Keeps one shared `ClockState` that all the functions read or change. `Advance` moves it by a
 * fixed step and not by measured time; the machine's own clock is read just once, when the state
 * is created.
 */
#include "engine/base/Clock.h"

#include "engine/base/Services.h"

#include <algorithm>
#include <chrono>

namespace orvane {

namespace {

struct ClockState {
    double time = 0;
    double realTime = 0;
    double unixTimeAtStart = std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
    float deltaTime = 1.f / 30;
    float realDeltaTime = 1.f / 30;
    float timeScale = 1;
    int stepsPerSecond = 30;
    std::int64_t frameCount = 0;
};

ClockState& State() {
    return Service<ClockState>();
}

} // namespace

double Clock::Time() {
    return State().time;
}
float Clock::DeltaTime() {
    return State().deltaTime;
}
void Clock::SetTimeScale(float scale) {
    // A negative scale becomes 0, so game time cannot run backwards. The new scale counts from the
    // next `Advance`.
    State().timeScale = std::max(scale, 0.f);
}
double Clock::RealTime() {
    return State().realTime;
}
float Clock::RealDeltaTime() {
    return State().realDeltaTime;
}
double Clock::UnixTime() {
    return State().unixTimeAtStart + State().realTime;
}
void Clock::SetUnixTime(double seconds) {
    // Moves the start, so that the date goes on from `seconds`: at real time 100, setting 1000
    // stores 900.
    State().unixTimeAtStart = seconds - State().realTime;
}
std::int64_t Clock::FrameCount() {
    return State().frameCount;
}
int Clock::StepsPerSecond() {
    return State().stepsPerSecond;
}
void Clock::SetStepsPerSecond(int steps) {
    State().stepsPerSecond = std::max(steps, 1);
}

void Clock::Advance() {
    ClockState& state = State();
    const double step = 1.0 / state.stepsPerSecond;
    state.realTime += step;
    // At 30 steps per second and a scale of 0.5, real time gains 1/30 s and game time 1/60 s.
    state.time += step * state.timeScale;
    state.realDeltaTime = static_cast<float>(step);
    state.deltaTime = static_cast<float>(step * state.timeScale);
    ++state.frameCount;
}

void Clock::Skip(double seconds) {
    State().realTime += seconds;
}

} // namespace orvane
