#pragma once

#include "game/framework/util/Timer.h"

#include <cstdint>

namespace orvane {

// A timer on game time. It runs from the moment it is made.
class GameTimer final : public Timer {
public:
    GameTimer() { Reset(); }

    void Reset() override;
    float Now() const override;
    int Count() const override;
    // A timer that still reads 0 cannot be paused.
    void Pause() override;
    // Goes on from where it was paused. Only after `Pause`.
    void Resume() override;

private:
    double timeOrigin = 0;
    std::int64_t frameOrigin = 0;
    // The readings at the pause; it runs while they are not above 0.
    float pauseTime = 0;
    int pauseFrame = 0;
};

} // namespace orvane
