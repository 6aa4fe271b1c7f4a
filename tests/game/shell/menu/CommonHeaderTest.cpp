/*
 * Checks the bar at the top of the shell: how stored player data becomes text, badges and gauges,
 * how stamina grows with the clock, which parts each scene gets, and how balloons follow a resting
 * finger. Player data goes in through GlobalMemoryData and shows at once, while a jump of the
 * clock is seen only after a further Step. Stamina tests therefore fix the server time, store
 * points, skip seconds, step, and then read both the texts and the notices that the platform was
 * asked for.
 */
#include "engine/base/Clock.h"
#include "engine/platform/Platform.h"
#include "engine/ui/Image.h"
#include "game/screens/start/initload/InitLoadStates.h"
#include "game/shell/flow/HttpErrorManager.h"
#include "game/shell/menu/SceneMenu.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/LayerController.h"
#include "tests/game/shell/menu/HeaderTest.h"
#include "tests/support/ExpectedError.h"

namespace orvane::test {

namespace {

using enum CommonHeader::EnumHeaderType;

// No record has been stored yet, so this is what a player sees before the first answer, with a
// maximum of zero in the stamina text.
TEST_F(HeaderTest, StartsWithZeros) {
    Enter("MyPageScene");
    EXPECT_EQ(TextOf("StaminaArea/NumText"), "0/0");
    EXPECT_EQ(TextOf("RecoveryTimeText"), "00:00");
    EXPECT_EQ(TextOf("CoinArea/NumText"), "0");
    EXPECT_EQ(TextOf("JewelArea/NumText"), "0");
    EXPECT_EQ(TextOf("UserInfoArea/XpArea/PercentText"), "0％");
}

// The name carries a tag to show that it is printed as it is and not read as markup. Other values
// are derived: 1240 of 2000 Xp gives 62％, and 300 charged plus 950 free quartz gives 1250.
TEST_F(HeaderTest, ShowsWhatIsStoredOfThePlayer) {
    Enter("MyPageScene");
    api::HeaderUi record = Record();
    record.name = "<b>ミナト";
    record.present_count = 120;
    GlobalMemoryData::Player().SetHeaderUi(record);
    EXPECT_EQ(TextOf("UserNameText"), "<b>ミナト");
    EXPECT_EQ(TextOf("UserInfoArea/XpArea/PercentText"), "62％");
    EXPECT_EQ(TextOf("JewelArea/NumText"), "1250");
    EXPECT_EQ(TextOf("NonFreeArea/NumText"), "300個");
    EXPECT_EQ(TextOf("FreeArea/NumText"), "950個");
    EXPECT_EQ(TextOf("RankUpInfoArea/NumText"), "ランクアップまで\n1240 / 2000 Xp");
    EXPECT_FLOAT_EQ(PartOf("UserInfoArea/XpArea/Gauge").Get<Image>()->FillAmount(), 0.62f);
    // Home adds up presents and challenges, 120 + 3, and isn't cut at 99 as the present badge is.
    // The 2 defense records are not part of the sum.
    EXPECT_EQ(TextOf("HomeButton/Badge/Text"), "123");
    EXPECT_EQ(TextOf("PresentButton/Badge/Text"), "99+");
    EXPECT_EQ(TextOf("ChallengeButton/Badge/Text"), "3");
    EXPECT_EQ(TextOf("PvPButton/Badge/Text"), "2");
    EXPECT_FALSE(Shows("NoticeButton/Badge/Bg"));
    EXPECT_TRUE(Shows("LotteryButton/NewIcon"));

    Header().AddRank();
    EXPECT_EQ(TextOf("UserInfoArea/RankArea/NumText"), "29");
    EXPECT_EQ(TextOf("RankUpInfoArea/RankArea/NumText"), "29");
    // The free amount comes first and the charged one second. The stored record still says rank
    // 28, so a full redraw here would take back the 29 that AddRank has just put up.
    GlobalMemoryData::Player().SetQuartz(5, 7);
    EXPECT_EQ(TextOf("NonFreeArea/NumText"), "7個");
    EXPECT_EQ(TextOf("UserInfoArea/RankArea/NumText"), "29") << "a count-up was cut short";

    GlobalMemoryData::Player().SetPresentCount(0);
    EXPECT_FALSE(Shows("PresentButton/Badge/Bg"));
    EXPECT_EQ(TextOf("HomeButton/Badge/Text"), "3");
}

TEST_F(HeaderTest, CountsTheStaminaUpAndTellsWhenItIsFull) {
    Enter("MyPageScene");
    // Enter has let a second pass, so the time is set again to make the sums below exact.
    AppTime::SetServerTime(now);
    // 258 of the 300 seconds are over, which leaves 42.
    SetStamina(48, now - 258);
    EXPECT_EQ(TextOf("RecoveryTimeText"), "00:42");

    // The first 42 seconds complete point 49, and the other 299 bring the next one to its last
    // second. The notice must not come before that second has passed.
    Clock::Skip(341);
    Step();
    EXPECT_EQ(TextOf("StaminaArea/NumText"), "49/50");
    EXPECT_EQ(TextOf("RecoveryTimeText"), "00:01");
    EXPECT_EQ(Platform::Asked().notices.size(), 0);

    Clock::Skip(1);
    Step();
    EXPECT_EQ(TextOf("StaminaArea/NumText"), "50/50");
    EXPECT_EQ(TextOf("RecoveryTimeText"), "00:00");
    ASSERT_EQ(Platform::Asked().notices.size(), 1);
    EXPECT_EQ(Platform::Asked().notices[0].text, "スタミナが全回復しました");
}

TEST_F(HeaderTest, TellsThatTheStaminaIsFullWhereNothingShowsIt) {
    Enter("QuestMapScene");
    AppTime::SetServerTime(now);
    // One point is missing, so a single tick of 300 seconds fills it and must lead to exactly one
    // notice in this scene too.
    SetStamina(49);
    Clock::Skip(300);
    Step();
    EXPECT_EQ(Platform::Asked().notices.size(), 1);
}

TEST_F(HeaderTest, TakesTheNoticeBackWhenNoRecoveryIsDue) {
    Enter("MyPageScene");
    // Three ways to end a recovery: filling up, storing points that are already at the maximum,
    // and a tick of zero seconds.
    const std::function<void()> ways[] = {[] { Header().FullRecoveryStamina(); }, [] { SetStamina(50); },
                                          [] { SetStamina(10, now, 0); }};
    for (const auto& way : ways) {
        // Starts a recovery that is due within 300 seconds. If the next call failed to cancel it,
        // the skip of 600 would bring the notice.
        SetStamina(49);
        way();
        Clock::Skip(600);
        Step();
        EXPECT_EQ(Platform::Asked().notices.size(), 0);
    }
}

TEST_F(HeaderTest, ASecondLoginReplacesWhatItShowsAndRestartsTheStaminaClock) {
    Enter("MyPageScene");
    GlobalMemoryData::Player().SetHeaderUi(Record());
    // Zero stands for values that were never applied, for which all ticks since the base time
    // count. At the time of this test that is about 1799 ticks of 1000000 seconds, enough to show
    // 50/50. The expected 5/50 thus proves that the login set a new criterion time.
    Header().HeaderInfo().criterionTime = 0;

    server.AmendNext("mypage/get", R"({"header_ui": {"name": "ソラ",
        "stamina": {"stamina": 5, "stamina_max": 50, "stamina_base_time": 1000, "stamina_tick": 1000000}}})");
    auto& login = Screen().StateMachine().Add<InitLoadLoginState>();
    Screen().StateMachine().SetDefaultState(login);
    ASSERT_TRUE(StepUntil([&] { return login.IsFinished(); }));
    EXPECT_EQ(TextOf("UserNameText"), "ソラ");
    EXPECT_EQ(TextOf("StaminaArea/NumText"), "5/50");
}

TEST_F(HeaderTest, EachSceneGetsItsLayoutAndAnEmptyBar) {
    Enter("PartyScene");
    EXPECT_EQ(Header().GetSceneName().PlainText(), "編成");
    EXPECT_FALSE(Shows("UserInfoArea"));
    const Handle<Node> placed = Node::Create("Placed");
    EXPECT_TRUE(Header().AddObjectOnHeader(*placed));

    Tap("BackButton");
    ASSERT_TRUE(RunsInto("MyPageScene"));
    // An object on the bar belongs to the scene that put it there: the change destroys it, and the
    // handle turns empty.
    EXPECT_FALSE(placed);
    EXPECT_TRUE(Shows("UserInfoArea"));
    EXPECT_FALSE(Shows("SceneTextArea") || Shows("HomeButton"));

    OpenMenu();
    Tap("ReturnTitleButton");
    ASSERT_TRUE(RunsInto("TitleScene"));
    EXPECT_TRUE(OfferedButtons().empty()) << DescribeScreen();
}

TEST_F(HeaderTest, RefusesAMenuAfterAQuestAndObjectsOutOfTurn) {
    Enter("PartyScene");
    Header().ChangeHeaderType(TYPE_QUEST_RESULT);
    EXPECT_FALSE(Shows("MenuButton") || Shows("HomeButton") || Shows("JewelArea"));
    // These have to exist before the calls that raise the errors. The first belongs to the refused
    // menu, the others to removing an object that isn't there and adding one twice.
    const ExpectedError noMenu("メニューを開くことが出来る"), absent("既にない"), twice("既に追加");
    Header().OnClickButtonCommandMenu(true);
    EXPECT_FALSE(InputLock::IsLock());

    const Handle<Node> object = Node::Create("Object");
    EXPECT_FALSE(Header().RemoveObjectOnHeader(*object));
    EXPECT_TRUE(Header().AddObjectOnHeader(*object));
    EXPECT_FALSE(Header().AddObjectOnHeader(*object));
    EXPECT_TRUE(Header().RemoveObjectOnHeader(*object));
    // Removing also destroys the node, so a caller can't use it again afterwards.
    EXPECT_FALSE(object);
}

TEST_F(HeaderTest, ShowsABalloonOnlyWhileAFingerRests) {
    Enter("MyPageScene");
    for (const auto& [area, balloon] : {std::pair{"Degree", "RankUpInfoArea"}, {"JewelArea", "JewelInfoArea"}}) {
        Press(PartOf(area));
        // The balloon needs a press longer than 0.4 and shorter than 0.6 seconds, so the two
        // presses lie on either side of the limit.
        StepSeconds(0.4);
        Release();
        StepSeconds(1);
        EXPECT_FALSE(Shows(balloon));

        Press(PartOf(area));
        StepSeconds(0.6);
        EXPECT_TRUE(Shows(balloon));
        InputLock::Lock(); // The lift counts all the same.
        Release();
        StepSeconds(0.5);
        EXPECT_FALSE(Shows(balloon));
        InputLock::UnLock();
    }
}

TEST_F(HeaderTest, LeavingASceneClosesTheBalloonAndGivingUpHidesTheBar) {
    Enter("MyPageScene");
    Press(PartOf("JewelArea"));
    StepSeconds(0.6);
    ASSERT_TRUE(Shows("JewelInfoArea"));
    // The finger is still down here. The start of the fade-out has to close the balloon, as no
    // release has come to do it.
    Screen().SceneFadeOutStart();
    Step();
    EXPECT_FALSE(Shows("JewelInfoArea"));

    HttpErrorManager::BackToTitleScene();
    EXPECT_FALSE(Shows("CoinArea"));
}

TEST_F(HeaderTest, OnlyAShortPressOnThePanelLeadsToTheProfile) {
    Enter("MyPageScene");
    const ListeningScene& scene = ListenToTheMenus();
    // The long press goes first because asked is never cleared: after the short one it would hold
    // PlayerInfo in any case. The click handler is called both times, and the header itself has to
    // drop the one after a long press.
    for (const double seconds : {0.6, 0.1}) {
        Press(PartOf("Degree"));
        StepSeconds(seconds);
        Release();
        Header().OnClickUserInfoArea();
        EXPECT_EQ(scene.asked == SceneFlow::Trigger::PlayerInfo, seconds < 0.5);
    }
}

TEST_F(HeaderTest, WithoutItsLookASceneRunsWithNoHeader) {
    // LaunchInto mounts none of the archives that Enter does, so the header can't be built, but
    // the scene must still run.
    LaunchInto("PartyScene");
    EXPECT_FALSE(CommonHeader::Instance());

    const ExpectedError noDial("SceneMenu::Create"), noMenus("各種メニューリソース"), noButtons("各種ボタンリソース");
    EXPECT_FALSE(SceneMenu::Create(Node::Create("Place")));
    EXPECT_FALSE(CommandMenu::Create());
    const std::string empty = "<Template name='Empty'/>";
    // Now the templates exist but have none of the expected parts, and creation has to fail just
    // as it does without them.
    MountFiles({{"CommonHeader.xml", empty}, {"CommandMenu.xml", empty}, {"SceneMenu.xml", empty}});
    EXPECT_FALSE(CommonHeader::Create());
}

TEST_F(HeaderTest, QuartzIsNotOnSale) {
    Enter("MyPageScene");
    Tap("AddButton");
    Answer("準備中です", "OK");
    EXPECT_EQ(LayerController::DialogCount(), 0);
}

} // namespace

} // namespace orvane::test
