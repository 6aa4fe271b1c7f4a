#pragma once

#include <cstdint>

namespace orvane {

// Measures how long ago it was reset, in seconds and in frames.
class Timer {
public:
    virtual ~Timer() = default;

    virtual void Reset() = 0;
    virtual float Now() const = 0;
    virtual int Count() const = 0;
    virtual void Pause() = 0;
    virtual void Resume() = 0;
};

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
