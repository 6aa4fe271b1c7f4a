/*
 * Replaces the random source with its two extremes to check the bounds of both kinds of range.
 */
#include "engine/base/Random.h"

#include <gtest/gtest.h>

namespace orvane {
namespace {

TEST(Random, TheUpperBoundIsNeverDrawn) {
    Random::SetSource([] { return std::nextafter(1.0, 0.0); });
    EXPECT_EQ(Random::Range(-3, 3), 2);
    // The drawn double would round up to 1 if it were simply cast to float.
    EXPECT_LT(Random::Range(0.f, 1.f), 1.f);
    EXPECT_EQ(Random::Range(5, 5), 5);
    Random::SetSource([] { return 0.0; });
    EXPECT_EQ(Random::Range(-3, 3), -3);
}

} // namespace
} // namespace orvane
