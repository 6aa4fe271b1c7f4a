/*
 * Checks how many fixed steps of 1/30 s fall due as time goes on, and how a long gap is cut.
 */
#include "engine/platform/StepPacer.h"
#include "engine/base/Clock.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// The argument is the present time, not the time passed: at 0.07 s two steps are due, and a second
// call with 3600 finds none.
TEST(StepPacer, MakesUpALatePictureButNotASleep) {
    EXPECT_EQ(StepPacer::StepsDue(0.02), 0);
    EXPECT_NEAR(StepPacer::SecondsUntilNextStep(0.02), 0.0133, 1e-4);
    EXPECT_EQ(StepPacer::StepsDue(0.07), 2);

    Step(StepPacer::StepsDue(3600));
    // Of the hour, game time makes up three steps, 0.1 s, while real time takes it whole.
    EXPECT_NEAR(Clock::Time(), 0.1, 1e-9);
    EXPECT_NEAR(Clock::RealTime(), 3600, 1e-9);
    EXPECT_EQ(StepPacer::StepsDue(3600), 0);
}

} // namespace
} // namespace orvane::test
