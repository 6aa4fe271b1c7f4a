/*
 * Keeps an atlas busy with pictures of random size that come and go, and checks that no two live
 * regions overlap and that freed space is used again. A place stays taken for as long as a copy of
 * its region exists, so erasing from the list is what frees it.
 */
#include "engine/draw/Atlas.h"

#include "engine/draw/Texture.h"

#include <gtest/gtest.h>

#include <random>

namespace orvane::test {
namespace {

struct Corners {
    explicit Corners(const TextureRegion& region)
        : left(region.area.min.x), right(region.area.max.x), top(region.area.max.y), bottom(region.area.min.y) {}

    // Relies on area.max.y being the smaller number, hence its name top. Regions that merely share
    // an edge do not touch.
    bool Touches(const Corners& other) const {
        return left < other.right && other.left < right && top < other.bottom && other.top < bottom;
    }

    float left, right, top, bottom;
};

TEST(Atlas, GivesThePlaceOfForgottenPicturesToOthersAndLeavesTheRestAlone) {
    std::mt19937 random(1);
    const auto side = [&] { return 1 + int(random() % 200); };
    Atlas atlas;
    std::vector<TextureRegion> regions;
    for (int count = 0; count < 4000; ++count) {
        // About four pages' worth, with comings and goings.
        if (regions.size() >= 300) regions.erase(regions.begin() + random() % regions.size());
        const TextureRegion region = atlas.Add(Bitmap(side(), side()));
        for (const TextureRegion& other : regions)
            ASSERT_FALSE(other.texture == region.texture && Corners(other).Touches(Corners(region)));
        regions.push_back(region);
    }
    // Without reuse, 4000 pictures would need many times the pages of the 300 that are alive at
    // once.
    EXPECT_LE(atlas.PageCount(), 7);
    regions.clear();
    atlas.Add(Bitmap(1, 1));
    EXPECT_EQ(atlas.PageCount(), 1);
}

} // namespace
} // namespace orvane::test
