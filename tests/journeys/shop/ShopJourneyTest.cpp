/*
 * Plays three visits to the shop, working it by taps and comparing what the screen says with the
 * player's data on the client and on the sample server. Each test first builds a Journey, which
 * sets up the server's player, and then goes through the shop's buttons and dialogs. Refusals are
 * checked as closely as sales: a purchase that is declined or cannot be paid for must leave the
 * server as it was.
 */
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "sample/server/arena/ChallengePoints.h"
#include "sample/server/arena/Standing.h"
#include "tests/support/Arena.h"
#include "tests/support/Lists.h"
#include "tests/support/Road.h"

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
    // The two labels are read as one string: 100 before the purchase and 105 after it.
    EXPECT_EQ(TextOf("BeforeWpLim") + TextOf("AfterWpLim"), "100105");
    CalmPicture("shop_expanded");
    Tap("OKButton");
    AwaitNoDialog();
    // Of 13 quartz the expansion takes 10. The 3 that remain cannot pay for a second one.
    EXPECT_EQ(GlobalMemoryData::Player().header.quartz_free, 3);

    Tap("BtnWeaponExpand");
    // Reads as 105, 110 and the 3 quartz left.
    EXPECT_EQ(TextOf("BeforeWpLim") + TextOf("AfterWpLim") + TextOf("QuartzNumber"), "1051103");
    Tap("OKButton");
    TapLabel("ショップへ");
    RunUntil(Reads("準備中です"));
    Tap("OkButton");
    // The attempt that could not be paid for has not raised the limit to 110.
    EXPECT_EQ(journey.OnServer().weaponLimit, 105);

    Tap("BtnLottery");
    ArriveAt("LotteryScene");
}

TEST(ShopJourney, ChallengePointsAreSoldOnlyToThoseWhoHaveNone) {
    Journey journey(Start{.scene = "ShopScene"});
    const int quartz = journey.OnServer().freeQuartz;
    Tap("BtnPvP");
    RunUntil(Reads("挑戦権が残っているため購入できません。"));
    Tap("OkButton");

    // With the maximum spent at the server's present time no point is left, so the same button now
    // leads to the sale instead of the refusal above.
    const sample::ChallengeLog allSpent{CommonConstant::PVP_POINT_MAX, journey.Server().Time()};
    journey.ChangeOnServer(
        [&](sample::Player& player, sample::Possessions) { player.Area<sample::ChallengeLog>() = allSpent; });
    Tap("BtnPvP");
    EXPECT_EQ(TextOf("RestNumText"), fmt::format("あと{}回", CommonConstant::PVP_POINT_BUY_PER_DAY_MAX));
    CalmPicture("shop_challenge");
    Tap("NoButton");
    AwaitNoDialog();
    EXPECT_EQ(CountCalls(journey.Server(), "buy_point"), 0);

    Tap("BtnPvP");
    Tap("YesButton");
    RunUntil(Reads("挑戦権を全回復しました。"));
    EXPECT_EQ(GlobalMemoryData::Player().header.quartz_free, quartz - 1);
    EXPECT_EQ(journey.OnServer().Area<sample::ChallengeLog>().spent, 0);

    Tap("OkButton");
    Tap("BtnNovel");
    ArriveAt("NovelSelectScene");
}

TEST(ShopJourney, AskingForChallengePointsLeavesTheArenaItsNews) {
    Journey journey(Start{.scene = "ShopScene", .prepare = Contender{.grade = GRADE_PVP::LEGEND, .points = 3000}});
    journey.ChangeOnServer([](sample::Player& player, sample::Possessions) {
        player.Area<sample::Standing>().report = {
            .defense_count = 2, .get_grade_point = 20, .yell_point_list = {{CommonConstant::YELL_TYPE::NICE, 1}}};
    });
    // After seven days the arena has a ranking result to show as well as the report of two
    // defences.
    journey.Server().AdvanceTime(7 * 24 * 60 * 60);
    Tap("BtnPvP");
    Tap("OkButton");
    AwaitNoDialog();

    journey.Restart();
    WalkHome();
    JumpTo("PvpScene");
    Tap("RankingResultDialog/OkButton");
    // Neither the question in the shop nor the restart has used up the report.
    EXPECT_EQ(TextOf("DefenseSuccessNum"), "2");
    Tap("OkButton");

    JumpTo("ShopScene");
    Tap("BtnPvP");
    Tap("OkButton");
    AwaitNoDialog();
    journey.Restart();
    WalkHome();
    JumpTo("PvpScene");
    RunUntil(PlayerMayAct());
    EXPECT_FALSE(Shown("DefenseResultDialog")) << "it has been told";
}

} // namespace
} // namespace orvane::test
