/*
 * Checks that the first sprite set for an id survives a second one, and that an id without a
 * sprite yields null.
 */
#include "game/screens/home/StampLibrary.h"

#include "engine/draw/Bitmap.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

TEST(StampLibrary, AnIdKeepsItsFirstPicture) {
    const SpritePtr first = Sprite::FromBitmap(Bitmap(1, 1), "first");
    StampLibrary::SetStamp(3, first);
    StampLibrary::SetStamp(3, Sprite::FromBitmap(Bitmap(1, 1), "second"));
    EXPECT_EQ(StampLibrary::GetStamp(3), first);
    EXPECT_EQ(StampLibrary::GetStamp(4), nullptr);
}

} // namespace
} // namespace orvane::test
