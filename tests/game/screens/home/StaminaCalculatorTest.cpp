/*
 * Checks stamina that grows by one per interval up to its maximum and hands the excess over as
 * surplus.
 */
#include "game/screens/home/StaminaCalculator.h"

#include <gtest/gtest.h>

namespace orvane {
namespace {

TEST(StaminaCalculator, GrowsToTheMaximumAndBooksTheRestOnce) {
    StaminaCalculator stamina;
    stamina.SetBase(1000, 7);
    EXPECT_EQ(stamina.GetNextTime(1100), 0) << "It has no interval yet.";

    stamina.SetBase(1000, 7);
    stamina.SetInfo(10, 60);
    stamina.SetSurplusValue(0);
    // 179 seconds hold two full steps of 60, so 7 becomes 9, and 59 seconds of the third have
    // passed.
    EXPECT_EQ(stamina.GetValue(1179), 9);
    EXPECT_EQ(stamina.GetNextTime(1179), 59);
    EXPECT_EQ(stamina.GetNextTime(1190), 0);
    // Five steps would make 12: 10 stay, 2 become surplus, and the second read adds nothing.
    EXPECT_EQ(stamina.GetValue(1300), 10);
    EXPECT_EQ(stamina.GetValue(1300), 10);
    EXPECT_EQ(stamina.SurplusValue(), 2);
}

} // namespace
} // namespace orvane
