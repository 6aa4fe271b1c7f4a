// Buying draws, from the gacha top to the result and on.

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/gacha/UserGachaContainer.h"
#include "game/data/tutorial/Tutorial.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/ui/Button.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/LayerController.h"
#include "sample/server/gacha/GachaOffer.h"
#include "tests/support/Gacha.h"
#include "tests/support/Road.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

// A node with several labels gives them joined by " | ", as the checks of MultiGachaButton and
// ElevenButton show. The node must be active.
std::string Words(std::string_view path) {
    return LabelOf(*World::Current().FindActive(path));
}

// Tells whether a button can be pressed, not whether it is there: it must be active to be found,
// so a hidden one is asked for with Gone.
bool IsOn(std::string_view button) {
    return World::Current().FindActive(button)->Get<Button>()->IsInteractable();
}

// The fixed 0.8 seconds after the screen is uncovered make a picture come at the same moment in
// each run. Callers also rely on this wait before they read or tap.
void Settled(std::string_view picture) {
    RunUntil(ScreenIsUncovered());
    StepSeconds(0.8);
    Picture(picture);
}

// Free comes first, then paid; the expected pairs are written in that order.
std::pair<int, int> QuartzOf(const sample::Player& player) {
    return {player.freeQuartz, player.paidQuartz};
}

// Needs the result screen to be open. The top has to be given its group again before that group's
// buttons are read.
void BackToTop() {
    Tap("LotteryBackButton");
    ArriveAt("LotteryScene");
}

TEST(DrawJourney, ElevenDrawsFromHomeGiveCharactersAndTurnDuplicatesIntoItems) {
    Start start = AtGachaTop({.freeQuartz = 45, .paidQuartz = 10});
    // Overrides the scene set by AtGachaTop, so that the way from home is walked too.
    start.scene = "MyPageScene";
    Journey journey(start);
    RunUntil(Shown("LotteryButton/NewIcon"), 5);
    Tap("LotteryButton");
    ArriveAt("LotteryScene");
    // Arriving at the top is enough to clear the flag behind the icon seen at home.
    EXPECT_EQ(GlobalMemoryData::Player().header.gacha_new_flag, 0);
    ChooseGroup(GachaGroup::Limited);
    Settled("gacha_top_limited");

    Tap("MultiGachaButton");
    Settled("gacha_confirm_quartz");
    EXPECT_EQ(Words("QuartzBeforeNumber") + ">" + Words("QuartzAfterNumber"), "55>5");
    TapLabel("召喚する！");
    HurryToResult();
    Settled("gacha_result_eleven");

    const sample::Player player = journey.OnServer();
    const api::HeaderUi& header = GlobalMemoryData::Player().header;
    // Eleven draws cost 50. The 45 free ones go first and 5 of the 10 paid ones make up the rest,
    // which leaves 0 and 5.
    EXPECT_EQ(QuartzOf(player), std::pair(0, 5));
    // The client's header must match the server right after the draw, with no return to home in
    // between.
    EXPECT_EQ(std::pair(header.quartz_free, header.quartz_charge), QuartzOf(player));
    EXPECT_EQ(header.present_count, player.presents.size());
    EXPECT_GT(player.characters.size(), 4);
    EXPECT_EQ(UserContainer::GetCharacterList().size(), player.characters.size());
    // Eleven icons are split over two rows, six above and five below.
    EXPECT_EQ(World::Current().FindActive("UpPanel")->ChildCount(), 6);
    EXPECT_EQ(World::Current().FindActive("DownPanel")->ChildCount(), 5);

    Tap("GetItemButton");
    Settled("gacha_result_items");
    // Several presents may hold the same item, while the dialog shows it once with the sum. Only
    // the numbers of item 2001 are added up.
    int springs = 0;
    for (const api::UserPresent& present : player.presents) springs += present.resource_id == 2001 ? present.number : 0;
    EXPECT_GT(springs, 1);
    EXPECT_EQ(Words("CharacterSkillG_2001/CountNum"), fmt::format("×{}", springs));
    Tap("OkButton");

    Tap("characterIconFrame_1021"); // A duplicate.
    // That nothing opens can't be waited for, so a few steps pass before the check.
    Step(5);
    EXPECT_TRUE(PlayerMayAct() && Gone("CharacterDetailPanel"));
    // Relies on new characters being added at the end of the player's list, so the last one is no
    // duplicate.
    Tap(fmt::format("characterIconFrame_{}", player.characters.back().character_id));
    RunUntil(Shown("CharacterDetailPanel"));
    Settled("gacha_result_detail");
    Tap("CharacterDetailPanel/BackButton");
    BackToTop();
    ChooseGroup(GachaGroup::Limited);
    // One of the five paid elevens is done, so four are left before the free one.
    EXPECT_EQ(Words("MultiBalloonText"), "あと4回で1回無料！");
}

TEST(DrawJourney, DrawingAgainGoesByWhatIsLeftUntilNothingIs) {
    Journey journey(AtGachaTop({.freeQuartz = 7, .tickets = 2}));
    ChooseGroup(GachaGroup::Normal);
    Settled("gacha_top_normal");

    Tap("OneButton");
    Settled("gacha_choose_payment");
    // Cancelling the ticket's confirmation must lead back to the choice between ticket and quartz,
    // not close both.
    Tap("TicketButton");
    TapLabel("キャンセル");
    Tap("QuartzButton"); // The choice has stayed open.
    TapLabel("召喚する！");
    RunUntil(Scene("LotteryProductionScene"));
    // The choice and the confirmation lay on top of each other; both must be gone when the show
    // begins.
    EXPECT_EQ(LayerController::DialogCount(), 0);
    HurryToResult();
    Settled("gacha_result_single");
    EXPECT_EQ(World::Current().FindActive("UpPanel")->LocalPosition().y, 0);

    // With tickets left, drawing again goes straight to the ticket's confirmation, although the
    // draw before was paid in quartz.
    for (const char* tickets : {"2>1", "1>0"}) {
        Tap("GachaButton");
        Settled("gacha_confirm_ticket");
        EXPECT_EQ(Words("TicketBeforeNumber") + ">" + Words("TicketAfterNumber"), tickets);
        TapLabel("召喚する！");
        HurryToResult();
    }
    // The quartz draw cost 5 of the 7, and the two ticket draws took none.
    EXPECT_EQ(journey.OnServer().freeQuartz, 2);
    EXPECT_EQ(journey.OnServer().goods.at(0).number, 0);

    // No ticket is left and 2 quartz don't pay for a draw of 5. Cancelling keeps the result screen
    // usable, so the same tap brings the dialog up again with its way to the shop.
    Tap("GachaButton");
    RunUntil(Reads("クォーツが足りません"));
    Settled("gacha_too_little");
    Tap("CancelButton");
    Tap("GachaButton");
    Tap("Front/ShopButton");
    ArriveAt("ShopScene");
}

TEST(DrawJourney, TheDailyDrawComesOnceADay) {
    Journey journey(AtGachaTop({.freeQuartz = 20, .paidQuartz = 3}));
    ChooseGroup(GachaGroup::Daily);
    Settled("gacha_top_daily");
    Tap("DailyButton");
    RunUntil(Reads("クォーツ1個を消費"));
    // The confirmation shows free and paid together, 20 + 3, but the price of 1 is taken from the
    // free ones.
    EXPECT_EQ(Words("QuartzBeforeNumber"), "23");
    TapLabel("召喚する！");
    HurryToResult();
    EXPECT_EQ(QuartzOf(journey.OnServer()), std::pair(19, 3));
    // The day's draw is spent, so it can be repeated neither from the result nor from the top.
    EXPECT_FALSE(IsOn("GachaButton"));
    BackToTop();
    ChooseGroup(GachaGroup::Daily);
    EXPECT_FALSE(IsOn("DailyButton"));
}

TEST(DrawJourney, TheStepUpAsksEachStepsPriceAndEndsWithItsLastRound) {
    Journey journey(AtGachaTop({.freeQuartz = 100}, [](sample::Player& player) {
        // The seeded log puts the offer two draws before its end. They cost 30 and 50, which
        // leaves 20 of the 100.
        player.Area<sample::GachaLog>().offers = {{.gachaId = 401, .step = 1, .rounds = 1}};
    }));
    ChooseGroup(GachaGroup::Step);
    Settled("gacha_top_step");
    EXPECT_EQ(Words("QuartzPriceText"), "30");
    Tap("StepUpButton");
    TapLabel("召喚する！");
    HurryToResult();
    Tap("GachaButton");
    RunUntil(Reads("クォーツ50個を消費"));
    TapLabel("召喚する！");
    HurryToResult();
    EXPECT_EQ(journey.OnServer().freeQuartz, 20);
    EXPECT_FALSE(IsOn("GachaButton"));
}

TEST(DrawJourney, AStepWhosePriceIsNotKnownIsNotSold) {
    Journey journey(AtGachaTop({.freeQuartz = 500}));
    ChooseGroup(GachaGroup::Step);
    Tap("StepUpButton");
    // Set only after the top has loaded, so the refusal meets the request for the next step's
    // price and not the one that fills the top. Without that price the result can't offer another
    // draw.
    journey.Server().FailNext("gacha/get", Failure::Refused);
    TapLabel("召喚する！");
    HurryToResult();
    EXPECT_FALSE(IsOn("GachaButton"));

    // The refusal held for one call, so coming back to the top gets the price and the step is on
    // sale again.
    BackToTop();
    ChooseGroup(GachaGroup::Step);
    EXPECT_TRUE(IsOn("StepUpButton"));
}

TEST(DrawJourney, TheFifthElevenEarnsAFreeOne) {
    Journey journey(AtGachaTop({.freeQuartz = 50}, [](sample::Player& player) {
        // At count 5 the free draw is ready, as the limited group shows; at 4 the normal group
        // still needs one paid draw.
        player.Area<sample::GachaLog>().offers = {{.gachaId = 102, .bonusCount = 4}, {.gachaId = 202, .bonusCount = 5}};
    }));
    ChooseGroup(GachaGroup::Limited);
    EXPECT_EQ(Words("MultiGachaButton"), "11連召喚 | 0 | 1回無料！");
    ChooseGroup(GachaGroup::Normal);
    EXPECT_EQ(Words("ElevenButton"), "11連召喚 | ×50 | あと1回で1回無料！");
    Tap("ElevenButton");
    TapLabel("召喚する！");
    HurryToResult();

    // The paid eleven took all 50 quartz, so this draw can only succeed as the free one. It goes
    // through gacha/play like the other, hence two calls.
    Tap("GachaButton");
    Settled("gacha_bonus");
    Tap("YesButton");
    HurryToResult();
    EXPECT_EQ(CountCalls(journey.Server(), "gacha/play"), 2);
    // The bonus is used up, so the price counts again and can't be paid.
    Tap("GachaButton");
    RunUntil(Reads("クォーツが足りません"));
}

TEST(DrawJourney, ASelectDrawEarnsThePickOfACharacter) {
    Journey journey(AtGachaTop({.freeQuartz = 100}));
    ChooseGroup(GachaGroup::Select);
    Settled("gacha_top_select");
    // Before the draw the list can be opened just to look: a card shows its details and there is
    // no button to select it.
    Tap("ReceiveButton");
    EXPECT_TRUE(Gone("Front/SelectButton"));
    Tap("Card1012");
    RunUntil(Shown("CharacterDetailPanel"));
    Settled("gacha_pick_detail");
    Tap("CharacterDetailPanel/BackButton");
    RunUntil(PlayerMayAct());
    Tap("Front/CloseButton");

    Tap("ElevenButton");
    TapLabel("召喚する！");
    HurryToResult();
    BackToTop();
    ChooseGroup(GachaGroup::Select);
    // The draw is spent, and the pick it earned is now open.
    EXPECT_FALSE(IsOn("ElevenButton"));
    EXPECT_EQ(Words("ReceiveBalloonText"), "交換可能");

    Tap("ReceiveButton");
    Settled("gacha_pick_list");
    // Off until a card is chosen.
    EXPECT_FALSE(IsOn("Front/SelectButton"));
    // This character is already owned, so the confirmation warns; declining returns to the list
    // with the pick still to be made.
    Tap("Card1011");
    Tap("Front/SelectButton");
    Settled("gacha_pick_owned");
    EXPECT_TRUE(Shown("WarningText"));
    Tap("NoButton");

    // An ASSERT, since the checks below mean nothing if the character is already there.
    ASSERT_FALSE(UserContainer::HaveCharacter(1032));
    GlobalMemoryData::Player().SetPresentCount(42); // More have come since the draw.
    Tap("Card1032");
    Tap("Front/SelectButton");
    EXPECT_TRUE(Gone("WarningText"));
    Tap("YesButton");
    HurryToResult();
    Settled("gacha_result_picked");
    EXPECT_TRUE(UserContainer::HaveCharacter(1032));
    // The result of the pick must not overwrite the newer count with an older one.
    EXPECT_EQ(GlobalMemoryData::Player().header.present_count, 42);
    EXPECT_TRUE(Shown("eff_LotteryResult_Rare"));
    // A picked character that is new leaves no items to show, and a pick can't be repeated from
    // the result.
    EXPECT_FALSE(IsOn("GetItemButton"));
    EXPECT_FALSE(IsOn("GachaButton"));
}

TEST(DrawJourney, TheStartDashIsThereUntilItsPickIsMade) {
    Journey journey(AtGachaTop({.freeQuartz = 50}));
    ChooseGroup(GachaGroup::Start);
    Settled("gacha_top_start");
    // Unlike the select group, this one can't be opened for a look before its draw is made.
    EXPECT_FALSE(IsOn("ReceiveButton"));
    EXPECT_EQ(Words("ElevenQuartzText") + Words("ElevenQuartzPriceText"), "×30");
    Tap("ElevenButton");
    TapLabel("召喚する！");
    HurryToResult();
    BackToTop();
    ChooseGroup(GachaGroup::Start);
    EXPECT_FALSE(IsOn("ElevenButton"));
    Tap("ReceiveButton");
    Tap("Card1051");
    Tap("Front/SelectButton");
    Tap("YesButton");
    HurryToResult();
    BackToTop();
    // Once the pick is made the whole offer leaves the list, not just its buttons.
    EXPECT_TRUE(Gone("Content/6"));
}

TEST(DrawJourney, ARareDuplicateIsMarkedWithBothItsItems) {
    // Results are handed in without a draw. The first has two items and must show both marks; the
    // second has only item 77 and must show neither.
    Start start =
        InShowOf({{.character_id = 1052,
                   .overlap_item_list = {{.type = 4, .id = 2003, .number = 3}, {.type = 4, .id = 8001, .number = 1}}},
                  {.character_id = 1021, .overlap_item_list = {{.type = 4, .id = 77, .number = 1}}}});
    start.scene = "LotteryResultScene";
    Journey journey(start);
    ArriveAt("LotteryResultScene");
    Settled("gacha_result_marks");
    const Handle<Node> row = World::Current().FindActive("UpPanel");
    for (const char* mark : {"SkillGet", "LimitBreakItem"}) {
        // The marks are part of both icons and are merely switched on or off, so their activity is
        // checked. The rare effect is different: on the second icon it must not exist at all.
        EXPECT_TRUE(row->ChildAt(0).Find(mark)->IsActive());
        EXPECT_FALSE(row->ChildAt(1).Find(mark)->IsActive()); // Its material is unknown.
    }
    EXPECT_FALSE(row->ChildAt(1).Find("eff_LotteryResult_Rare"));
}

TEST(DrawJourney, AfterARefusalTheSameDialogCanBeAnsweredAgain) {
    Journey journey(AtGachaTop({.freeQuartz = 10}));
    ChooseGroup(GachaGroup::Limited);
    journey.Server().FailNext("gacha/play", Failure::Refused);
    Tap("GachaButton");
    TapLabel("召喚する！");
    // The lock has to be there right after the tap, so that a second one can't send another draw
    // while the first is under way.
    EXPECT_TRUE(InputLock::IsLock());
    RunUntil(PlayerMayAct());
    // The refused draw leaves its confirmation open, and the next tap answers that same dialog.
    EXPECT_EQ(LayerController::DialogCount(), 1);
    TapLabel("召喚する！");
    HurryToResult();
    // Only the draw that went through was paid: 10 - 5.
    EXPECT_EQ(journey.OnServer().freeQuartz, 5);
}

TEST(DrawJourney, ADrawIsKeptAndPaidOnceWhenTheClientEndsDuringTheShow) {
    Journey journey(AtGachaTop({.freeQuartz = 120}));
    ChooseGroup(GachaGroup::Limited);
    Tap("MultiGachaButton");
    TapLabel("召喚する！");
    // By now the draw is made and its results have reached the client, though the show hasn't been
    // tapped through.
    RunUntil(ShowAwaitsTheTap());
    // Kept in a local, since the comparison comes after the client has been restarted.
    const auto drawn = UserGachaContainer::GetGachaResultList();
    TapScreen();
    StepSeconds(2);

    journey.Restart("TitleScene");
    WalkHome();
    // Paid once: 120 - 50. The single gacha/play call shows that the restart didn't draw again.
    EXPECT_EQ(GlobalMemoryData::Player().header.quartz_free, 70);
    EXPECT_EQ(CountCalls(journey.Server(), "gacha/play"), 1);
    // Checked first, because the loop below would pass without a single check on an empty list.
    ASSERT_EQ(drawn.size(), 11);
    for (const auto& result : drawn) EXPECT_TRUE(UserContainer::HaveCharacter(result->character_id));
}

TEST(DrawJourney, TheInitialTutorialGetsOneOfferAndHearsOfBothButtons) {
    Start start = AtGachaTop({});
    // Puts the client into the middle of the first scenario, with one result waiting for the
    // result scene that is opened further down.
    start.handOver = [] {
        GlobalMemoryData::TutorialManager()->SetProgressTutorial({.end_flag = false});
        GlobalMemoryData::TutorialManager()->SetInitialScenarioRunning(true);
        UserGachaContainer::SetGachaResult({.character_id = 1011, .new_flag = 1});
    };
    Journey journey(start);
    const Handle<Tutorial> tutorial = GlobalMemoryData::TutorialManager();
    Settled("gacha_top_tutorial");
    EXPECT_TRUE(Shown("Content/9") && Gone("Content/1"));
    Tap("GachaButton");
    // In the tutorial the tap is only reported as a step: no confirmation opens, so the test has
    // to jump to the result itself.
    EXPECT_EQ(tutorial->NowStep(), Tutorial::Step::LotteryButtonTap);
    EXPECT_EQ(LayerController::DialogCount(), 0);

    JumpTo("LotteryResultScene");
    EXPECT_TRUE(Gone("GachaButton") && Gone("LotteryBackButton") && Gone("GetItemButton"));
    Tap("characterIconFrame_1011"); // Its record is not the player's, so nothing opens and nothing is locked.
    Tap("TutorialOkButton");
    EXPECT_EQ(tutorial->NowStep(), Tutorial::Step::LotteryResultButtonTap);
    // Input stays locked after this tap, so nothing may be tapped here afterwards.
    EXPECT_TRUE(InputLock::IsLock());
}

} // namespace
} // namespace orvane::test
