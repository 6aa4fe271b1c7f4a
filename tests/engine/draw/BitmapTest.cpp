/*
 * Creates a bitmap, fills it with 0xFF and creates a slightly smaller one, which may well be given
 * the same memory and must still read as zeros.
 */
#include "engine/draw/Bitmap.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace orvane::test {
namespace {

TEST(Bitmap, ANewOneIsTransparentWhateverItsMemoryHeldBefore) {
    constexpr int side = 500;
    for (const int height : {side, side - 20}) {
        Bitmap bitmap(side, height);
        const std::span pixels(bitmap.Row(0), side * height * 4);
        EXPECT_TRUE(std::ranges::all_of(pixels, [](std::uint8_t byte) { return byte == 0; }));
        std::ranges::fill(pixels, 0xFF);
    }
}

} // namespace
} // namespace orvane::test
