/*
 * Taps through the command menu, the dial and the side column over a running shell, and checks
 * after each move what can be seen, what can be tapped and whether input is still locked. A test
 * first enters a scene, which brings up the header and the menu, then acts by taps or by direct
 * calls. Entries are judged by the trigger that a listening scene receives or by the plain scene
 * that comes up. OpenMenu waits one second, so a test of the movement itself has to lengthen the
 * tweens.
 */
#include "engine/data/AssetLibrary.h"
#include "engine/ui/PageView.h"
#include "game/data/app/AppInfo.h"
#include "game/data/character/StrengthType.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/CommonDialogWebView.h"
#include "tests/game/shell/menu/HeaderTest.h"
#include "tests/support/ExpectedError.h"

namespace orvane::test {

namespace {

using CommandMenuTest = HeaderTest;
using Trigger = SceneFlow::Trigger;

TEST_F(CommandMenuTest, EachEntryAsksForItsScene) {
    Enter("PartyScene");
    ListeningScene& scene = ListenToTheMenus();
    OpenMenu();
    // With false as the second argument the dial offers SendYell instead, and the PresentYell row
    // below would find nothing to tap.
    Menu().SetMultiBalloon(1, true);

    using enum Trigger;
    const std::pair<const char*, Trigger> entries[] = {
        {"HomeButton", MyPage},
        {"PresentButton", PresentBox},
        {"ChallengeButton", Challenge},
        {"QuestButton", Quest},
        {"PartyButton", Party},
        {"CharacterStrengthButton", Strength},
        {"LotteryButton", Lottery},
        {"ShopButton", Shop},
        {"PvPButton", Pvp},
        {"MultiButton", MultiTop},
        {"PresentYell", MultiYellTreasureBox},
        {"PlayerInfoButton", PlayerInfo},
        {"GuardianStrengthButton", StrengthGuardian},
        {"AutoRunModeButton", Item},
        {"FriendButton", Friend},
        {"NovelButton", NovelSelect},
        {"ReturnTitleButton", Title},
    };
    for (const auto& [button, trigger] : entries) {
        // The listening scene refuses each trigger, so no scene change gets in the way and the
        // entries can be tapped in a row.
        Tap(PartOf(button));
        // Emptying asked in the same step keeps an entry that does nothing from passing with the
        // trigger of the one before.
        EXPECT_EQ(std::exchange(scene.asked, {}), trigger) << button;
    }
    EXPECT_FALSE(scene.GetSceneStateParam().has_value()) << "a refused entry handed its tab over";

    // From here the scene accepts the change. The button that left no parameter when refused must
    // now hand over its tab.
    scene.leaves = true;
    Tap("GuardianStrengthButton");
    EXPECT_EQ(std::any_cast<StrengthType>(scene.GetSceneStateParam()), StrengthType::Weapon);
}

TEST_F(CommandMenuTest, SixEntriesAreShownButDeaf) {
    Enter("PartyScene");
    OpenMenu();
    std::vector<std::string> deaf;
    // Labels are compared as a list, in the order in which the search yields them, so reordering
    // the entries matters as much as enabling one.
    for (const Handle<Button>& entry : PartOf("subMenu").GetAllBelow<Button>(Search::ActiveOnly))
        if (!entry->IsInteractable()) deaf.push_back(LabelOf(entry->GetNode()));
    EXPECT_EQ(deaf, (std::vector<std::string>{"勲章", "スタンプ編集", "ヘルプ", "クォーツ購入", "データ引き継ぎ",
                                              "一括ダウンロード"}));
}

TEST_F(CommandMenuTest, EachPageEntryOpensItsOwnPage) {
    Enter("PartyScene");
    const std::string site = server.AssetAddress();
    AppInfo::SetFromTitle(
        {.terms_url = site + "terms", .inquiry_url = site + "inquiry", .information_url = site + "news"});
    OpenMenu();
    const std::pair<const char*, std::string> pages[] = {
        {"TermsOfServiceButton", site + "terms"}, {"InquiryButton", site + "inquiry"}, {"NoticeButton", site + "news"}};
    for (const auto& [button, url] : pages) {
        Tap(button);
        const auto dialog = World::Current().Overlays().GetBelow<CommonDialogWebView>();
        EXPECT_EQ(dialog->GetNode().GetBelow<PageView>()->Url(), url) << button;
        // Without this the lookup of the next round could find the old dialog and its address.
        dialog->Remove();
    }
}

TEST_F(CommandMenuTest, TheDialShowsYellsAndLosesItsLockedEntries) {
    Enter("MyPageScene");
    Menu().SetMultiBalloon(100, false);
    EXPECT_TRUE(Shows("SendYell") && !Shows("PresentYell"));
    EXPECT_EQ(TextOf("SendYell/Badge/Text"), "99+");
    Menu().SetMultiBalloon(0, true);
    EXPECT_FALSE(Shows("BalloonObj"));

    // Locking and then unlocking shows that the change works both ways. The flag is set before the
    // record is stored, as the parts are checked right after that, with no frame in between.
    for (const bool locked : {true, false}) {
        Header().HeaderInfo().isLockMultiAndPvp = locked;
        GlobalMemoryData::Player().SetHeaderUi(Record());
        for (const char* part : {"PvPButton", "MultiButton", "TypeFull"}) EXPECT_NE(Shows(part), locked) << part;
        EXPECT_EQ(Shows("TypeStart"), locked);
    }

    // The balloon gets its count at home, and the menu of the next scene must not show it.
    Menu().SetMultiBalloon(3, false);
    Tap("PartyButton");
    ASSERT_TRUE(RunsInto("PartyScene"));
    OpenMenu();
    EXPECT_FALSE(Shows("BalloonObj")) << "only home has a way to the yells";
}

TEST_F(CommandMenuTest, StaysUsableAfterAnEntryWhoseSceneIsMissing) {
    Enter("PartyScene");
    // Takes away the archive that the shop needs, so that the tap below leads to a failed scene
    // change and not to a new scene.
    AssetLibrary::Unmount(*AssetLibrary::FindArchive("ab/builtin/scenes.ab"));
    OpenMenu();
    const ExpectedError expected("ShopScene has no template");
    Tap("ShopButton");
    Tap("CloseButtonArea/CloseButton");
    StepSeconds(1);
    // The failed entry must not keep the menu open or half closed: one second after the close
    // button nothing of it can be reached. Opening it again and leaving by another entry then
    // proves that no lock or pending change was left.
    EXPECT_FALSE(Offers("ShopButton") || Offers("PresentButton") || Offers("FriendButton"));

    OpenMenu();
    Tap("QuestButton");
    ASSERT_TRUE(RunsInto("QuestScene"));
    EXPECT_FALSE(Shows("QuestButton") || Shows("BgImage") || Shows("MenuInfoArea"));
    EXPECT_TRUE(Offers("MenuButton"));
}

TEST_F(CommandMenuTest, AtHomeTheDialAndTheColumnStay) {
    Enter("MyPageScene");
    OpenMenu();
    EXPECT_TRUE(Offers("FriendButton"));
    // Elsewhere closing takes the dial and the column away too. At home just the additional
    // entries and the backdrop go.
    Tap("CloseButtonArea/CloseButton");
    StepSeconds(1);
    EXPECT_TRUE(Offers("QuestButton") && Offers("PresentButton") && Shows("UserInfoArea"));
    EXPECT_FALSE(Shows("FriendButton") || Shows("BgImage"));
}

TEST_F(CommandMenuTest, OnAReturnHomeTheDialIsNotSeenInItsOldPlaceFirst) {
    Enter("MyPageScene");
    Tap("PartyButton");
    ASSERT_TRUE(RunsInto("PartyScene"));
    Tap("HomeButton");
    ASSERT_TRUE(RunsInto("MyPageScene"));
    // No frame is stepped between this call and the checks, so they see the very first placement:
    // the dial must already be below -375 and the column left of -667, from where they slide in.
    Header().VisibleLeftMenuAndSceneMenuStart();
    EXPECT_LT(PartOf("QuestButton").WorldPosition().y, -375);
    EXPECT_LT(PartOf("PresentButton").WorldPosition().x, -667);
}

TEST_F(CommandMenuTest, ASlowDialFollowsTheMenuBothWays) {
    Enter("PartyScene");
    // Two seconds is longer than the one second that OpenMenu waits, so the panel is caught in the
    // middle of its slide.
    for (const Handle<TweenValue>& tween : FindTweens(PartOf("sceneMenu/Base"), "", TweenScope::Node))
        tween->param.tweenTime = 2;

    OpenMenu();
    ASSERT_EQ(PartOf("sceneMenu").Get<SlidingPanel>()->State(), SlidingPanel::Proc::FadeIn);
    // The close arrives while the dial is still fading in. Three seconds outlast the slide, so
    // what shows then is where it came to rest.
    Tap("CloseButtonArea/CloseButton");
    StepSeconds(3);
    EXPECT_FALSE(Shows("QuestButton"));

    // The same from the other side: a close followed at once by an opening must end open.
    OpenMenu();
    Tap("CloseButtonArea/CloseButton");
    OpenMenu();
    StepSeconds(3);
    EXPECT_TRUE(Offers("QuestButton"));
}

TEST_F(CommandMenuTest, WithoutTweensItMovesAtOnceAndFreesTheLock) {
    Enter("PartyScene");
    for (const Handle<TweenValue>& tween : Menu().GetNode().GetAllBelow<TweenValue>()) tween->Destroy();
    // Each state is asked for twice, so that a repeated open or close is covered as well. No frame
    // is stepped, so the change has to be complete when the call returns.
    for (const bool open : {true, true, false, false}) {
        Header().OnClickButtonCommandMenu(open);
        EXPECT_EQ(Shows("FriendButton"), open);
        EXPECT_FALSE(InputLock::IsLock());
    }
}

TEST_F(CommandMenuTest, OneThatFailsToOpenHoldsNoInput) {
    Enter("PartyScene");
    // The menu has lost a part that it needs, so opening reports an error. A lock taken on the way
    // must be given back, or the whole screen would stay deaf.
    PartOf("subMenu").Destroy();
    const ExpectedError expected("SubMenu");
    OpenMenu();
    EXPECT_FALSE(InputLock::IsLock());
}

TEST_F(CommandMenuTest, WaitsForItsRequestAndOpensWithTheAnswer) {
    Enter("PartyScene");
    Menu().SetFriendBadgeText(4);
    // The request is left pending on purpose, and the answer is delivered by hand further down. A
    // tap in between is remembered: nothing shows and input stays free until the answer opens the
    // menu.
    Menu().HttpCommandMenuInfoRequest();
    OpenMenu();
    EXPECT_FALSE(Shows("FriendButton") || Shows("CloseButtonArea") || InputLock::IsLock());

    Menu().HttpCommandMenuInfoResponse();
    StepSeconds(1);
    EXPECT_TRUE(Offers("FriendButton") && Offers("QuestButton"));
    // The 4 set before the request is gone, as the answer replaces the badge.
    EXPECT_FALSE(Shows("FriendButton/Badge/Bg"));
}

TEST_F(CommandMenuTest, DrummingOnTheMenuButtonLeavesItWhollyOpenOrWhollyClosed) {
    Enter("PartyScene");
    // Taken once, before the first tap, so that every tap lands on the same point whatever the
    // menu does to the button meanwhile.
    const Vec2 button = MiddleOf(PartOf("MenuButton"));
    // Rounds are not reset: each starts from the state in which the last one ended. The test
    // doesn't predict that state, but takes it from CloseButtonArea and demands that all other
    // parts agree.
    for (int taps = 1; taps < 16; ++taps) {
        for (int i = 0; i < taps; ++i) Tap(button);
        StepSeconds(1);
        const bool open = Shows("CloseButtonArea");
        for (const char* part : {"QuestButton", "PresentButton", "FriendButton"})
            EXPECT_EQ(Offers(part), open) << part << " after " << taps;
        for (const char* part : {"BgImage", "MainMenuArea/Bg"})
            EXPECT_EQ(Shows(part) && PartOf(part).Opacity() == 1, open) << part << " after " << taps;
        EXPECT_FALSE(InputLock::IsLock());
    }
}

TEST_F(CommandMenuTest, OfTwoQuickEntriesTheFirstCounts) {
    Enter("MyPageScene");
    // No time is given between the three taps. The first one wins, and neither the second scene
    // nor the menu may come up after it.
    Tap(PartOf("PartyButton"));
    Tap(PartOf("QuestButton"));
    Tap(PartOf("MenuButton"));
    ASSERT_TRUE(RunsInto("PartyScene"));
    EXPECT_FALSE(InputLock::IsLock() || Shows("BgImage"));
}

} // namespace

} // namespace orvane::test
