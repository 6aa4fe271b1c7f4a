/*
 * Checks four small helpers by their return values. StaminaCalculator is an object built for its
 * test, while StampLibrary, TextConstant and AssetsVersionManager are called statically, so what a
 * test stores there does not belong to a local object.
 */
#include "engine/draw/Bitmap.h"
#include "game/waiting/download/AssetsVersionManager.h"
#include "game/waiting/player/StaminaCalculator.h"
#include "game/waiting/player/StampLibrary.h"
#include "game/waiting/player/TextConstant.h"
#include "tests/support/ExpectedError.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

TEST(StaminaCalculator, GrowsToTheMaximumAndBooksTheRestOnce) {
    StaminaCalculator stamina;
    stamina.SetBase(1000, 7);
    EXPECT_EQ(stamina.GetNextTime(1100), 0) << "It has no interval yet.";

    stamina.SetBase(1000, 7);
    stamina.SetInfo(10, 60);
    stamina.SetSurplusValue(0);
    // 179 seconds hold two whole intervals of 60, so 7 grows to 9, and the 59 expected next is the
    // remainder of 179. After 190 seconds the third point has reached the maximum of 10, and the
    // time becomes 0.
    EXPECT_EQ(stamina.GetValue(1179), 9);
    EXPECT_EQ(stamina.GetNextTime(1179), 59);
    EXPECT_EQ(stamina.GetNextTime(1190), 0);
    EXPECT_EQ(stamina.GetValue(1300), 10);
    // Five intervals give 7 + 5 = 12, two above the maximum. The second read must not add those
    // two to the surplus again.
    EXPECT_EQ(stamina.GetValue(1300), 10);
    EXPECT_EQ(stamina.SurplusValue(), 2);
}

TEST(StampLibrary, AnIdKeepsItsFirstPicture) {
    const SpritePtr first = Sprite::FromBitmap(Bitmap(1, 1), "first");
    StampLibrary::SetStamp(3, first);
    StampLibrary::SetStamp(3, Sprite::FromBitmap(Bitmap(1, 1), "second"));
    EXPECT_EQ(StampLibrary::GetStamp(3), first);
    EXPECT_EQ(StampLibrary::GetStamp(4), nullptr);
}

TEST(TextConstant, NamesTheGradesAndNothingElse) {
    EXPECT_EQ(TextConstant::GetGradeName(24), "ブロンズC");
    EXPECT_EQ(TextConstant::GetGradeName(60), "レジェンド");
    EXPECT_EQ(TextConstant::GetGradeName(20), "");
}

TEST(AssetsVersionManager, TheFirstRecordOfAKeyCounts) {
    const ExpectedError error("同じ登録名があります : k");
    AssetsVersionManager::Setup({{"k", "first.ab", 3}, {"k", "second.ab", 4}});
    EXPECT_EQ(AssetsVersionManager::GetResourcePath("k"), "first.ab");
    EXPECT_EQ(AssetsVersionManager::GetResourceVersion("other"), 0);
}

} // namespace
} // namespace orvane::test
