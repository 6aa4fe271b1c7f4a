#pragma once

#include <cstdint>

namespace orvane {

// The source of all time. It moves only when the world steps, so it is constant within a frame and a test drives it.
class Clock {
public:
    // Game time, in seconds: slowed or stopped by the time scale.
    static double Time();
    static float DeltaTime();
    static void SetTimeScale(float scale);

    // Real time, in seconds since the start.
    static double RealTime();
    static float RealDeltaTime();

    // The device's date, in seconds since 1970-01-01 00:00 UTC. It starts at the machine's and follows real time.
    static double UnixTime();
    static void SetUnixTime(double seconds);

    static std::int64_t FrameCount();
    static int StepsPerSecond();
    static void SetStepsPerSecond(int steps);

    // Moves on by one step; the world calls it.
    static void Advance();
    // Lets real time and the date pass without any step, as while the device sleeps.
    static void Skip(double seconds);
};

} // namespace orvane
