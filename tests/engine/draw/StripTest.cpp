/*
 * Films a red square that is switched off for the middle one of three frames and checks where each
 * frame lands in the joined sheet.
 */
#include "tests/support/Strip.h"

#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

TEST(Strip, PutsSuccessiveFramesOfAnAreaSideBySideInRows) {
    Node& lamp = Build(R"(<Template name="Lamp" as="Image" at="100 100" size="40 40" color="#FF0000"/>)");
    Strip strip({.columns = 2, .area = lamp.WorldRect()});
    strip.Take();
    lamp.SetActive(false);
    strip.Take();
    lamp.SetActive(true);
    const Bitmap sheet = strip.Take().Joined();

    EXPECT_EQ(sheet.Width(), 44);
    // The third frame starts a second row under the first.
    EXPECT_EQ(sheet.At(10, 10).r, 1);
    EXPECT_EQ(sheet.At(34, 10).r, 0);
    EXPECT_EQ(sheet.At(10, 34).r, 1);
}

} // namespace
} // namespace orvane::test
