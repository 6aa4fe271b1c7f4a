/*
 * Plays the scene of the yell treasure box against a test server, and checks the texts for its
 * growth on their own. AtTheBox puts a box into the player's account before the scene opens, so
 * the opening time, power and yells given there decide what the scene tells on arrival. The
 * journeys then compare the screen, the client's list of requests and the box on the server. The
 * last test needs no scene: it fills the master tables itself and asks YellTreasure directly.
 */
#include "game/data/coop/MultiYellTreasureBoxContainer.h"
#include "game/data/master/MasterContainer.h"
#include "game/screens/coop/yell/YellTreasure.h"
#include "sample/server/coop/YellBox.h"
#include "tests/support/Lists.h"
#include "tests/support/TestDate.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

using sample::YellBox;

constexpr std::int64_t day = 24 * 60 * 60;

// The box is copied into the lambda, because prepare runs after this function has returned.
// Without an argument the player gets a box with its default values.
Start AtTheBox(YellBox box = {}) {
    return {.scene = "MultiYellTreasureBoxScene",
            .prepare = [box](sample::Player& player, auto) { player.Area<YellBox>() = box; }};
}

std::size_t Calls() {
    return MultiYellTreasureBoxContainer::GetAllMultiSupportRequest().size();
}

Node& Rows() {
    return *World::Current().Scene().Find("YellListPanel")->Find("Content");
}

// The name is kept before the tap, since after it another row may be the first one.
void YellAtTheFirstRow() {
    const std::string row = Rows().ChildAt(0).Name();
    Tap(row + "/MultiYellTarget");
    RunUntil(Gone(row));
}

TEST(YellBoxJourney, YellsThatAreSentGrowTheBoxAndLeaveTheList) {
    Journey journey(AtTheBox());
    ASSERT_EQ(std::pair(Calls(), Rows().ChildCount()), std::pair(6uz, 5)); // One is out of view.
    EXPECT_EQ(TextOf("YellGrowthPower"), "まだまだエールが足りないようだ");
    CalmPicture("coop_yell_box");

    // The second tap of a double one finds the input locked.
    const Vec2 first = MiddleOf(Rows().ChildAt(0));
    Tap(first);
    RunUntil(Reads("だんだん溜まってきた"));
    EXPECT_EQ(CountCalls(journey.Server(), "multi/send_yell"), 1);
    // These three and the double tap make four yells.
    for (int more = 0; more < 3; ++more) YellAtTheFirstRow();
    RunUntil(Reads("エール宝箱成長"));
    CalmPicture("coop_yell_growth");
    Tap("OkButton");

    Tap("YellUpdateButton");
    RunUntil(PlayerMayAct());
    // Six requests less the four answered leave two, and the four yells have brought the box to
    // 40.
    EXPECT_EQ(Calls(), 2u);
    EXPECT_EQ(journey.OnServer().Area<YellBox>().power, 40);

    Tap("RewardCheckButton");
    RunUntil(Shown("MultiYellRewardBord_2"));
    EXPECT_EQ(World::Current().Root().Find("MultiYellRewardBord_2")->Find("RewardPanel")->ChildCount(), 3);
    CalmPicture("coop_yell_rewards");
}

TEST(YellBoxJourney, LastWeeksBoxOpensOnce) {
    // An opening time one day before the test date makes the box due at once.
    Journey journey(AtTheBox({.openTime = testDate - day, .power = 250}));
    RunUntil(Reads("エール報酬"));
    CalmPicture("coop_yell_opened");
    Tap("OkButton");
    // Counted after the opening, so that a second visit which gave presents again would show as a
    // higher number.
    const std::size_t presents = journey.OnServer().presents.size();
    EXPECT_EQ(std::ranges::count(journey.OnServer().presents, "エール宝箱の報酬", &api::UserPresent::description), 4);

    JumpTo("MultiYellTreasureBoxScene");
    EXPECT_FALSE(Reads("エール報酬"));
    EXPECT_EQ(journey.OnServer().presents.size(), presents);
    EXPECT_EQ(journey.OnServer().Area<YellBox>().power, 0);
}

TEST(YellBoxJourney, ReceivedYellsAreToldAndTheLastDayIsCountedDown) {
    // The box opens 20 seconds after the test date, so the countdown can be watched to its end. Of
    // 1001 yells received the total says "1000 or more", while the 12 untold ones are told by
    // their number.
    Journey journey(AtTheBox({.openTime = testDate + 20, .power = 12, .received = 1001, .untoldYells = 12}));
    RunUntil(Reads("12名以上からエールを受け取りました！"));
    CalmPicture("coop_yell_received");
    EXPECT_EQ(TextOf("TotalReceiveYellNumber"), "1000人以上");
    RunUntil(Reads("開封まで残り00:00:03"));
    // Once the time is up, dashes stand in place of the digits.
    RunUntil(Reads("開封まで残り--:--:--"));
}

TEST(YellTreasure, SaysHowFarTheNextRarityIs) {
    using enum Labels;
    MasterContainer::SetYellTreasureMaster({.yell_treasure_id = 1, .yell_treasure_growth_group = 1});
    MasterContainer::SetYellTreasureGrowthMaster(
        {.yell_treasure_growth_id = 1, .yell_treasure_growth_group = 1, .yell_treasure_rarity = 1});
    // Rarity 3 is entered before rarity 2, so the next rarity cannot be found by taking the next
    // row.
    MasterContainer::SetYellTreasureGrowthMaster({.yell_treasure_growth_id = 3,
                                                  .yell_treasure_growth_group = 1,
                                                  .yell_treasure_rarity = 3,
                                                  .required_growth_power = 900});
    MasterContainer::SetYellTreasureGrowthMaster({.yell_treasure_growth_id = 2,
                                                  .yell_treasure_growth_group = 1,
                                                  .yell_treasure_rarity = 2,
                                                  .required_growth_power = 200});
    // The text follows the share of the way from the present rarity to the next. From 1 to 2 the
    // way is 200: 18 is 9 % and 19 is 9.5 %, where the second text begins; 169 is 84.5 % and 170
    // is 85 %, where the fourth does. At rarity 2, 210 is 10 of the 700 up to 900, hence the first
    // text again; as a share of 900 it would be 23 %.
    const std::tuple<int, int, Labels> cases[] = {
        {1, 18, KEY_YELL_TREASURE_BOX_STATUS_01},  {1, 19, KEY_YELL_TREASURE_BOX_STATUS_02},
        {1, 100, KEY_YELL_TREASURE_BOX_STATUS_03}, {1, 169, KEY_YELL_TREASURE_BOX_STATUS_03},
        {1, 170, KEY_YELL_TREASURE_BOX_STATUS_04}, {2, 210, KEY_YELL_TREASURE_BOX_STATUS_01},
        {3, 900, KEY_YELL_TREASURE_BOX_STATUS_05}, {3, 0, KEY_YELL_TREASURE_BOX_STATUS_01}};
    for (const auto& [rarity, power, text] : cases) {
        const YellTreasure treasure({.user_yell_treasure = {.yell_treasure_id = 1, .growth_power = power},
                                     .after_yell_treasure_rarity = rarity});
        EXPECT_EQ(treasure.GrowthText(), text) << power;
    }
}

} // namespace
} // namespace orvane::test
