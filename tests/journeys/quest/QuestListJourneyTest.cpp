/*
 * Plays the quest list: its tabs and marks, which lists are fetched again, quests bought with
 * coins, and what is offered when the stamina does not suffice. Each journey test builds its own
 * player, some with a prepare step that alters what they own, then works by taps and compares the
 * texts with the server's state. The last test needs no journey, as it only calls the function
 * that words the time left.
 */
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/quest/QuestListMemory.h"
#include "game/data/user/PlayerInfo.h"
#include "game/screens/quest/list/QuestContent.h"
#include "game/ui/InputLock.h"
#include "game/waiting/quartz/QuestOpenStoreController.h"
#include "game/waiting/quartz/QuestRecoveryStaminaQuartzController.h"
#include "sample/server/JapanTime.h"
#include "sample/server/Rows.h"
#include "tests/support/QuestRoad.h"
#include "tests/support/TestDate.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::Contains;
using testing::ElementsAre;

// Gives the list one row of each mark: the quest after 104 is new, 104 is cleared, and 103 is
// complete because its missions are cleared too.
void ClearFirstChapter(sample::Player& player, sample::Possessions owned) {
    MarkCleared(player, owned, {101, 102, 103, 104});
    ClearMissions(sample::RequireRow(player.quests, &sample::OpenQuest::quest_id, 103));
}

void Exhaust(sample::Player&, sample::Possessions owned) {
    // Leaves 1 of the 20, less than the 3 that the first quest costs.
    owned.AddStamina(-19);
}

// Holds the stars of the row at that place of the main list.
void HoldStars(int row) {
    // ChildAt also counts the hidden child at 0, so row 3 is the third name that the list shows.
    Press(*World::Current().FindActive("Main/Content")->ChildAt(row).Find("ClearInfoButton"));
    RunUntil(Shown("MissionCondition"));
}

TEST(QuestListJourney, ShowsHowFarEachMainQuestHasCome) {
    Journey journey(Start{.prepare = ClearFirstChapter});
    Tap("QuestButton");
    ArriveAt("QuestScene");
    CalmPicture("quest_list_main");
    EXPECT_THAT(QuestNames(),
                ElementsAre("止まった潮騒", "夜番のフクロウ", "歯車の門をこえて", "風車の丘のひみつ", "はじまりの朝"));
    const auto rows = World::Current().FindActive("Main/Content")->Children(); // The first is of the other difficulty.
    // Every row is asked for all three marks, so a second mark lying on the same row fails as
    // well.
    for (const auto& [row, mark] : {std::pair{1, "NewMark"}, {2, "ClearMark"}, {3, "CompleteMark"}})
        for (const std::string_view name : {"NewMark", "ClearMark", "CompleteMark"})
            EXPECT_EQ(rows[row]->Find(name)->IsActive(), name == mark) << row << name;

    HoldStars(3);
    CalmPicture("quest_list_missions");
    EXPECT_EQ(TextOf("MissionDesc_2"), "クロックブレイクを発動する");
    EXPECT_TRUE(Shown("MissionCondition/MissionClear_2"));
    Release();
    EXPECT_TRUE(Gone("MissionCondition"));
    // Row 2 was cleared without its missions, so the same panel must drop the mark that row 3 had
    // just shown.
    HoldStars(2);
    EXPECT_TRUE(Gone("MissionCondition/MissionClear_2"));
    Release();

    Tap("ChapterButton");
    CalmPicture("quest_list_chapters");
    EXPECT_EQ(World::Current().FindActive("QuestSelectChapterDialog/Content")->ChildCount(), 1 + 2);
    TapLabel("鳴らない鐘の町");
    RunUntil(Gone("QuestSelectChapterDialog"));

    Tap("TreasureToggle");
    CalmPicture("quest_list_treasure");
    EXPECT_THAT(QuestNames(), ElementsAre("風車守のかくし蔵"));
}

TEST(QuestListJourney, FetchesOnlyTheTimedListsAgainAndRemembersTheTab) {
    Journey journey(Start{.scene = "QuestScene"});
    const auto fetches = [&] { return CountCalls(journey.Server(), "quest/get"); };
    OpenQuestTab("Event");
    CalmPicture("quest_list_event");
    ASSERT_EQ(QuestNames().size(), 2);
    EXPECT_EQ(QuestNames()[0], "星降る夜のランタン祭");
    Tap("QuestTab/Event/OnButton");
    RunUntil(PlayerMayAct());
    EXPECT_EQ(QuestNames().size(), 2);
    // One call for the scene, one for opening the event tab and one for tapping it again. The main
    // tab below adds none.
    EXPECT_EQ(fetches(), 3);

    OpenQuestTab("Main");
    EXPECT_THAT(QuestNames(), ElementsAre("はじまりの朝"));
    EXPECT_EQ(fetches(), 3);

    journey.Server().AmendNext("quest/get", R"({"user_quest": []})");
    OpenQuestTab("TimeLimit");
    EXPECT_TRUE(Reads("プレイできる時限クエストがありません。"));
    // No tab is tapped after coming back, so the two timed quests show both that the tab was
    // remembered and that the empty answer was not.
    Tap("BackButton");
    Tap("QuestButton");
    ArriveAt("QuestScene");
    EXPECT_THAT(QuestNames(), ElementsAre("時計塔の貯金箱", "潮騒の鈴ひろい"));
}

TEST(QuestListJourney, TheQuestOfTheDayGivesWayToTheNextUnderWhoeverLooks) {
    Journey journey(Start{});
    // Ten seconds before the day ends. The 12 seconds below pass midnight without a single tap, so
    // the open list has to renew itself.
    journey.Server().SetTime(sample::StartOfDay(testDate) + sample::daySeconds - 10);
    JumpTo("QuestScene");
    OpenQuestTab("Event");
    EXPECT_THAT(QuestNames(), Contains("月曜のしずく集め"));
    StepSeconds(12);
    EXPECT_THAT(QuestNames(), Contains("火曜のしずく集め"));
}

TEST(QuestListJourney, APurchaseUnlocksOneQuestAndPutsTheOtherOutOfReach) {
    Journey journey(Start{.scene = "QuestScene"});
    OpenQuestTab("TimeLimit");
    TapLabel("時計塔の貯金箱");
    TapLabel("購入しない");
    RunUntil(Gone("QuestBuyContentConfirmDialog"));
    EXPECT_EQ(journey.OnServer().coin, 5000);

    TapLabel("時計塔の貯金箱");
    CalmPicture("quest_buy_confirm");
    EXPECT_EQ(TextOf("TipText"), "購入後の有効期間：30分間");
    TapLabel("購入する");
    RunUntil(Reads("あと30分"));
    CalmPicture("quest_list_time_limited");
    // The price of 1000 leaves 4000 of the 5000, which is no longer enough for the second quest.
    EXPECT_EQ(journey.OnServer().coin, 4000);
    EXPECT_EQ(TextOf("CoinArea/NumText"), "4000");

    TapLabel("潮騒の鈴ひろい");
    RunUntil(Reads("コイン不足の為"));
    Tap("OkButton");
    ChooseQuest("時計塔の貯金箱");
}

TEST(QuestListJourney, AnItemRestoresTheStaminaButStartsNothing) {
    Journey journey(Start{.scene = "QuestScene", .prepare = Exhaust});
    TapLabel("はじまりの朝");
    TapLabel("使用しない");
    RunUntil(Gone("CommonUseItemConfirmDialog"));
    EXPECT_EQ(CountCalls(journey.Server(), "item/use"), 0);

    TapLabel("はじまりの朝");
    RunUntil(Shown("CommonUseItemConfirmDialog"));
    CalmPicture("quest_stamina_offer");
    TapLabel("使用する");
    RunUntil(Gone("CommonUseItemConfirmDialog"));
    // The dialog is gone and the notice is not yet there. Without the lock a tap in this gap could
    // reach the list.
    EXPECT_TRUE(InputLock::IsLock());
    RunUntil(Reads("スタミナがMAXになりました。"));
    CalmPicture("quest_stamina_full");
    EXPECT_EQ(TextOf("StaminaArea/NumText"), "20/20");
    EXPECT_EQ(journey.OnServer().items.at(0).number, 2);
    Tap("OkButton");
    ChooseQuest("はじまりの朝");
}

TEST(QuestListJourney, WithoutAnItemThereIsOnlyANotice) {
    Journey journey(Start{.scene = "QuestScene", .prepare = Exhaust});
    // Changed on the server while the client already shows the list. The notice and the 77 in the
    // header therefore prove that the tap brought the client the server's present state.
    journey.ChangeOnServer([](sample::Player& player, sample::Possessions) {
        player.items.clear();
        player.freeQuartz = 77;
    });
    TapLabel("はじまりの朝");
    RunUntil(Reads("スタミナ回復アイテムがありません。"));
    EXPECT_EQ(GlobalMemoryData::Player().header.quartz_free, 77);
    Tap("OkButton");
    OpenQuestTab("Event");
}

TEST(QuestListJourney, TheOffersThatNoScreenMakesEndWithTheInputFree) {
    Journey journey(Start{.scene = "QuestScene"});
    Node& asker = World::Current().Overlays();
    asker.Start(QuestRecoveryStaminaQuartzController::Offer(journey.OnServer().quests.at(0).user_quest_id));
    TapLabel("回復する");
    RunUntil(Reads("スタミナがMAXになりました。"));
    Tap("OkButton");
    RunUntil(Gone("CommonDialogOk"));

    asker.Start(QuestOpenStoreController::Offer("不足", "クォーツが足りません。"));
    TapLabel("クォーツ購入");
    RunUntil(Reads("準備中です"));
    Tap("OkButton");
    // Opening another tab doubles as the check that both offers have given the input back.
    OpenQuestTab("Event");
}

TEST(QuestContent, TheTimeLeftIsRoundedUpToTheLargestUnitOfWhichThereAreTwo) {
    // 3600 seconds still read as 60 minutes, but 3660 are a little over one hour and read as 2.
    // Likewise 86400 read as 24 hours, while 129600 are one and a half days and read as 2. The
    // minutes are not rounded up: 1 second gives 0.
    for (const auto& [seconds, text] :
         {std::pair{1, "あと0分"}, {3600, "あと60分"}, {3660, "あと2時間"}, {86400, "あと24時間"}, {129600, "あと2日"}})
        EXPECT_EQ(QuestContent::RemainTime(seconds).PlainText(), text);
}

} // namespace
} // namespace orvane::test
