#pragma once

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

} // namespace orvane
