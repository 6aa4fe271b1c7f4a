#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "tests/journeys/friends/Friends.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

TEST(ShopJourney, RoomForWeaponsIsBoughtUntilTheQuartzRunsOut) {
    Journey journey(Start{.prepare = [](sample::Player& player, sample::Possessions) { player.freeQuartz = 13; }});
    Tap("ShopButton");
    ArriveAt("ShopScene");
    CalmPicture("shop_top");

    Tap("BtnWeaponExpand");
    CalmPicture("shop_expand");
    Tap("OKButton");
    EXPECT_EQ(TextOf("MaxWpLimText"), "（最大500）");
    EXPECT_EQ(TextOf("BeforeWpLim") + TextOf("AfterWpLim"), "100105");
    CalmPicture("shop_expanded");
    Tap("OKButton");
    AwaitNoDialog();
    EXPECT_EQ(GlobalMemoryData::Player().header.quartz_free, 3);

    Tap("BtnWeaponExpand");
    EXPECT_EQ(TextOf("BeforeWpLim") + TextOf("AfterWpLim") + TextOf("QuartzNumber"), "1051103");
    Tap("OKButton");
    TapLabel("ショップへ");
    RunUntil(Reads("準備中です"));
    Tap("OkButton");
    EXPECT_EQ(journey.OnServer().weaponLimit, 105);

    Tap("BtnLottery");
    ArriveAt("LotteryScene");
}

} // namespace
} // namespace orvane::test
