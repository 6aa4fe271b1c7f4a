/*
 * Checks when a login bonus is due and how its sheet plays out, from the stamps of past days
 * through today's stamp to the closing. The fixture opens a fresh sheet from a made-up answer and
 * counts its Closed signals, while the tests step time to reach each stage. In the day lists 2
 * stands for a day already stamped, 1 for today and 0 for a day to come.
 */
#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/server/CommonConstant.h"
#include "game/ui/InputLock.h"
#include "tests/game/screens/rewards/RewardsTest.h"

namespace orvane::test {
namespace {

using CommonConstant::RESOURCE_TYPE;

// Day n brings n coins.
LoginBonusSheet::Line Days(std::initializer_list<int> statuses) {
    LoginBonusSheet::Line line;
    // The size is read before the entry is added, so the first day gets 1 coin and the third gets
    // 3.
    for (const int status : statuses)
        line.push_back({.status = status,
                        .reward = {.type = RESOURCE_TYPE::MONEY, .number = int(line.size()) + 1, .name = "<b>コイン"}});
    return line;
}

class LoginBonusDisplay : public RewardsTest {
protected:
    // Clears the stage first, so that a test can open one sheet after another without finding
    // nodes of the last one. The count of closings is not reset and runs on over all sheets of a
    // test.
    LoginBonusUIController& Open(LoginBonusType type, LoginBonusSheet::Answer answer) {
        Stage().DestroyChildren();
        auto& display = Instantiate(LoginBonusUIController::AssetUI, Stage()).Add<LoginBonusUIController>();
        display.SetContent(std::move(answer));
        display.Closed.Connect(&owner, [this] { ++closings; });
        display.Open(type);
        return display;
    }

    int closings = 0;
};

// The regular bonus has a 1 in its night line, but its morning line is empty and decides, so
// nothing is due.
TEST(LoginBonusSheet, OnlyTheFirstLineDecides) {
    const LoginBonusSheet::Answer answer{.login_bonus = {.night_list = Days({1})},
                                         .comeback_login_bonus = {.detail_list = Days({1})}};
    EXPECT_FALSE(LoginBonusSheet::Of(answer, LoginBonusType::Regular).IsDue());
    EXPECT_TRUE(LoginBonusSheet::Of(answer, LoginBonusType::Comeback).IsDue());
    EXPECT_FALSE(LoginBonusSheet::Of(answer, LoginBonusType::LimitedComeback).IsDue());
}

TEST_F(LoginBonusDisplay, StampsTheFirstTodayOnceItIsOpenAndClosesOnce) {
    auto& display =
        Open(LoginBonusType::Regular,
             {.login_bonus = {.morning_list = Days({2, 2, 1, 0}), .night_list = Days({1, 0, 0, 0, 0, 0, 0, 0, 0})}});
    // Day 2 comes stamped from the start. Day 3 is today and has to wait for the animation, and
    // day 5 has no entry, so its slot stays empty.
    EXPECT_TRUE(Shown("morning/items/Day2/Stamp"));
    EXPECT_FALSE(Shown("morning/items/Day3/Stamp"));
    EXPECT_FALSE(Shown("morning/items/Day5/icon"));
    EXPECT_EQ(Stage().Find<Text>("night/items/Day7/Num")->GetText(), "x7");
    EXPECT_FALSE(Shown("Text/next"));

    StepSeconds(0.3);
    EXPECT_FALSE(Shown("today"));
    StepSeconds(0.2);
    const Node& sheet = *Stage().Find("normal");
    // The night line has a 1 as well, yet a single stamp falls. It hangs on the sheet and not on
    // the day's item, which is why its position is compared with day 3's rectangle.
    EXPECT_EQ(std::ranges::count(sheet.Children(), "Stamp", &Node::Name), 1);
    const Handle<Node> stamp = sheet.Child("Stamp");
    EXPECT_TRUE(sheet.Find("morning/items/Day3")->WorldRect().Contains(stamp->WorldPosition()));

    EXPECT_FALSE(Shown("OkButton"));
    display.OnBonusClose(); // Too early.
    StepSeconds(1);
    EXPECT_EQ(closings, 0);
    display.OnBonusClose();
    // The second call must not raise Closed again, so the count stays at 1.
    display.OnBonusClose();
    StepSeconds(1);
    EXPECT_EQ(closings, 1);
    // The handle turns empty once its node is destroyed.
    EXPECT_FALSE(stamp);
    EXPECT_FALSE(Shown("normal"));
    EXPECT_TRUE(InputLock::IsLock());
}

TEST_F(LoginBonusDisplay, AComebackNamesTodaysRewardIfThereIsOne) {
    Open(LoginBonusType::Comeback, {.comeback_login_bonus = {.detail_list = Days({2, 2, 1, 0, 0, 0, 0})}});
    StepSeconds(1);
    Picture("login_bonus_comeback");
    EXPECT_TRUE(Reads("<b>コイン 3個を獲得！"));

    // Without a 1 in the list there is no reward of today to name, but the sheet can still be
    // closed with its button.
    Open(LoginBonusType::Comeback, {.comeback_login_bonus = {.detail_list = Days({2, 0})}});
    StepSeconds(1);
    EXPECT_FALSE(Shown("Text/text"));
    Tap("OkButton");
    StepSeconds(1);
    EXPECT_EQ(closings, 1);
}

} // namespace
} // namespace orvane::test
