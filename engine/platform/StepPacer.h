#pragma once

namespace orvane {

// Keeps the stepped clock level with the wall clock. A late picture is made up by at most three steps. A longer pause,
// as when the machine slept, is not: the game goes on where it was, and only real time and the date jump.
class StepPacer {
public:
    // Both take seconds on a steady wall clock that read 0 when the world began and goes on while the machine sleeps.
    // How many steps to take now. It may skip real time on the world's clock.
    static int StepsDue(double now);
    static double SecondsUntilNextStep(double now);
};

} // namespace orvane
