/*
 * Compares easing curves, looked up by their names, with values worked out beforehand, and checks
 * the halfway point between two angles.
 */
#include "engine/base/Easing.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

TEST(Easing, CurvesFollowThePublishedEquations) {
    // The ends are not forced to 0 and 1: EaseInExpo at 0 is 2 to the power of -10, or 1/1024.
    // Linear lets 1.5 through, so input is not clamped there either.
    const struct {
        const char* name;
        float at;
        float expected;
    } cases[] = {
        {"Linear", 1.5f, 1.5f},
        {"Spring", 0.5f, 1.05102f},
        {"Spring", 1, 1},
        {"EaseInSine", 0.5f, 0.29289f},
        {"EaseInOutSine", 0.25f, 0.14645f},
        {"EaseOutQuad", 0.25f, 0.4375f},
        {"EaseInOutCubic", 0.75f, 0.9375f},
        {"EaseOutQuart", 0.5f, 0.9375f},
        {"EaseInQuint", 0.5f, 0.03125f},
        {"EaseInExpo", 0, 1 / 1024.f},
        {"EaseOutExpo", 1, 1023 / 1024.f},
        {"EaseOutCirc", 0.5f, 0.86603f},
        {"EaseOutBack", 0.5f, 1.0877f},
        {"EaseInOutBack", 0.25f, -0.09968f},
        {"EaseOutElastic", 0.1f, 1.25f},
        {"EaseInElastic", 0, 0},
        {"EaseInOutElastic", 0.55f, 1.125f},
        {"EaseOutBounce", 0.5f, 0.765625f},
        {"EaseInOutBounce", 0.25f, 0.1171875f},
    };
    for (const auto& [name, at, expected] : cases)
        EXPECT_NEAR(EaseCurve(ParseEase(name).value(), at), expected, 1e-4) << name;
    // The number counts too, so a curve inserted ahead of this one fails here.
    EXPECT_EQ(ParseEase("EaseInOutBounce"), Ease{31});
    EXPECT_FALSE(ParseEase("EaseIn"));
}

TEST(Easing, AnglesTakeTheShorterWay) {
    // From 350 to 10 is a turn of +20, and half of it gives 360, which is not wrapped to 0.
    EXPECT_EQ(Clerp(350, 10, 0.5f), 360);
    EXPECT_EQ(Clerp(10, 350, 0.5f), 0);
    EXPECT_EQ(Clerp(10, 90, 0.5f), 50);
}

} // namespace
} // namespace orvane::test
