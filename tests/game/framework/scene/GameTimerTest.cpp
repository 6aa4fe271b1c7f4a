/*
 * Checks that a timer starts at its creation and skips paused frames: 75 + 15 frames count as 90,
 * or 3 seconds at 30 a second.
 */
#include "game/framework/scene/GameTimer.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

TEST(GameTimer, GoesOnFromWhereItWasPaused) {
    Step(7);
    GameTimer timer;
    Step(75);
    timer.Pause();
    Step(30);
    EXPECT_NEAR(timer.Now(), 2.5, 1e-4);
    timer.Resume();
    Step(15);
    EXPECT_NEAR(timer.Now(), 3, 1e-4);
    EXPECT_EQ(timer.Count(), 90);
}

} // namespace
} // namespace orvane::test
