/*
 * Checks the arena's entry screen and what opens from it: grade rewards, opponents, challenge
 * points, the ranking and the popups about past results. InArena sets up the player on the sample
 * server, taps drive the client, and the outcome is read from the screen, the server's player and
 * the count of calls. Special situations are forced through AmendNext, FailNext, AdvanceTime and
 * ChangeOnServer. Where the screen has to learn of such a change, JumpTo loads PvpScene again.
 */
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/ScrollBar.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/screens/arena/top/PvpTopGradeRewardDialog.h"
#include "game/waiting/battle/PvpTopBattleResultDialog.h"
#include "sample/server/JapanTime.h"
#include "sample/server/arena/AttackRecord.h"
#include "sample/server/arena/ChallengePoints.h"
#include "sample/server/defence/DefencePlan.h"
#include "tests/support/Arena.h"
#include "tests/support/Lists.h"
#include "tests/support/TestDate.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;

constexpr std::int64_t hour = 60 * 60;
constexpr Contender legend{.grade = GRADE_PVP::LEGEND, .points = 120};

// Counts the children of an active row whose On node is lit. Each child must have such a node, as
// it is used unchecked.
int LitLamps(std::string_view row) {
    const auto lamps = World::Current().FindActive(row)->Children();
    return static_cast<int>(std::ranges::count_if(lamps, [](Node* lamp) { return lamp->Child("On")->IsActive(); }));
}

TEST(ArenaTop, ShowsTheGradeAndItsRewards) {
    Journey journey(InArena({.grade = GRADE_PVP::BRONZE_C, .points = 150, .challengePoints = 3}));
    CalmPicture("arena_top");
    EXPECT_EQ(TextOf("RankPoint"), "150");
    // The next grade begins at 300, so 150 points leave another 150 to go.
    EXPECT_EQ(TextOf("PointLeft"), "あと 150");
    EXPECT_EQ(LitLamps("RestIcons"), 3);
    EXPECT_FALSE(Shown("PlusButton"));
    EXPECT_EQ(CountCalls(journey.Server(), "pvp/get_grade"), 0);

    Tap("Reward");
    RunUntil(Reads("Legend 報酬"));
    CalmPicture("arena_grade_rewards");
    Node& rows = *World::Current().FindActive("Contents/Content");
    EXPECT_EQ(std::ranges::count_if(rows.Children(), [](Node* row) { return row->Child("Own")->IsActive(); }), 1);
    // A made-up row with seven rewards shows that the last one, reward_6 when counting from 0, can
    // be dragged into reach.
    const std::vector<api::RewardArray> seven(7, {.type = CommonConstant::RESOURCE_TYPE::MONEY, .number = 10});
    PvpRewardElement::Create(rows, seven).GetNode().MoveToBack();
    Step();
    Drag(*World::Current().FindActive("reward_4"), {-300, 0});
    StepSeconds(1);
    Picture("arena_seven_rewards");
    EXPECT_TRUE(IsWithinReach(*World::Current().FindActive("reward_6")));
    // With the made-up row gone, the lookup by name has to land on the Legend row.
    rows.ChildAt(0).Destroy();
    EXPECT_FALSE(Shown("ContentsTab"));
    EXPECT_EQ(TextOf("PvpRewardElement/Title"), "Legend 報酬");
    Tap("PvpRewardElement/reward_2");
    RunUntil(Reads("時のしずく・極"));
    CalmPicture("arena_reward_detail");
}

TEST(ArenaTop, ListsOpponentsAndRestsAfterAReload) {
    Journey journey(InArena());
    OpenOpponents();
    CalmPicture("arena_matching");
    EXPECT_TRUE(Shown("Opponent4"));
    EXPECT_FALSE(Shown("GotoDefenseMap"));
    EXPECT_TRUE(Shown("History"));

    journey.Server().AmendNext("pvp/get_matching", R"({"pvp_matching_list": []})");
    Tap("Reload");
    RunUntil(Shown("Nobody"));
    EXPECT_FALSE(Shown("Opponent0"));
    const Handle<Button> reload = World::Current().FindActive("Reload")->Get<Button>();
    // The button rests for about ten seconds. After 9.5 it is still off, and coming back starts
    // the wait anew: 1 second later it is off although more than ten have passed since the reload,
    // and 9.5 more make 10.5 and turn it on.
    StepSeconds(9.5);
    EXPECT_FALSE(reload->IsInteractable());
    Tap("BackButton");
    RunUntil(Shown("GotoMatch"));
    OpenOpponents();
    StepSeconds(1);
    EXPECT_FALSE(reload->IsInteractable()) << "whoever comes back waits anew";
    StepSeconds(9.5);
    EXPECT_TRUE(reload->IsInteractable());
    journey.Server().FailNext("pvp/get_matching", Failure::Refused);
    Tap("Reload");
    RunUntil(Reads("処理に失敗しました"));
    Tap("OkButton");
    RunUntil(Gone("OkButton"));
    EXPECT_FALSE(reload->IsInteractable()) << "it rests after a refusal too";

    Tap("BackButton");
    RunUntil(Shown("GotoMatch"));
    Tap("BackButton");
    ArriveAt("MyPageScene");
}

TEST(ArenaTop, TwoTapsOnYesSpendOnePoint) {
    Journey journey(InArena({.challengePoints = 2}));
    OpenOpponents();
    Tap("Opponent0");
    RunUntil(Shown("BattleConfirmDialog"));
    CalmPicture("arena_confirm");
    EXPECT_EQ(LitLamps("Now"), 2);
    EXPECT_EQ(LitLamps("Next"), 1);

    // The place is looked up once and tapped by position, because the dialog may close after the
    // first tap and a lookup by name would then find nothing.
    const Vec2 yes = MiddleOf(*World::Current().FindActive("BattleConfirmDialog/Yes"));
    for (int tap = 0; tap < 12; ++tap) Tap(yes);
    RunUntil(Scene("QuestMapScene"));
    EXPECT_EQ(CountCalls(journey.Server(), "map/start"), 1);
    // Five points make a full set, so two left means three spent, and the single start makes four.
    EXPECT_EQ(journey.OnServer().Area<sample::ChallengeLog>().spent, 4);
}

// One quartz buys the full set back: 7 become 6 on the client and on the server, and all five
// lamps light.
TEST(ArenaTop, ChallengePointsAreBoughtBack) {
    Journey journey(InArena({.challengePoints = 0, .quartz = 7}));
    OpenOpponents();
    Tap("Opponent0");
    RunUntil(Reads("挑戦権が不足しているため開始できません"));
    Tap("OkButton");

    Tap("PlusButton");
    RunUntil(Reads("あと3回"));
    CalmPicture("arena_points_offer");
    EXPECT_EQ(TextOf("ReviveChallengeConfirmDialog/QuartzText"), "7");
    Tap("YesButton");
    RunUntil(Reads("挑戦権を全回復しました。"));
    CalmPicture("arena_points_bought");
    Tap("OkButton");
    EXPECT_EQ(LitLamps("RestIcons"), 5);
    EXPECT_FALSE(Shown("PlusButton"));
    EXPECT_EQ(GlobalMemoryData::Player().header.quartz_free, 6);
    EXPECT_EQ(journey.OnServer().freeQuartz, 6);

    Tap("Opponent0");
    RunUntil(Shown("BattleConfirmDialog"));
}

TEST(ArenaTop, APointThatHasComeBackMeanwhileIsNeitherDeniedNorSold) {
    Journey journey(InArena({.challengePoints = 0, .quartz = 7}));
    // Time passes on the server alone, so the client still shows no points when the button is
    // tapped. The one point that the hour restores must be noticed before anything is offered, and
    // the lamps corrected.
    journey.Server().AdvanceTime(hour);
    Tap("PlusButton");
    RunUntil(Reads("挑戦権がまだ残っています"));
    Tap("OkButton");
    EXPECT_EQ(LitLamps("RestIcons"), 1);
    EXPECT_FALSE(Shown("PlusButton"));
}

TEST(ArenaTop, SaysWhyPointsCannotBeBought) {
    Journey journey(InArena({.challengePoints = 0, .quartz = 0}));
    Tap("PlusButton");
    RunUntil(Reads("クォーツ1個が必要です"));
    Tap("YesButton");
    RunUntil(Reads("現在ショップはご利用いただけません"));
    Tap("OkButton");
    Tap("NoButton");

    journey.ChangeOnServer([](sample::Player& player, sample::Possessions) {
        // Three refills are the day's limit. The day is set along with the count, since the count
        // belongs to that day.
        player.Area<sample::ChallengeLog>().refills = 3;
        player.Area<sample::ChallengeLog>().refillDay = sample::StartOfDay(testDate);
    });
    JumpTo("PvpScene");
    Tap("PlusButton");
    RunUntil(Reads("回復可能上限です。"));
    EXPECT_EQ(CountCalls(journey.Server(), "pvp/buy_point"), 0);
}

TEST(ArenaTop, ALegendWalksTheRanking) {
    Journey journey(InArena(legend));
    CalmPicture("arena_top_legend");
    const int place = std::stoi(TextOf("LegendRank"));
    // A row near the top could not be scrolled to the middle of the list, so the place must lie
    // further down.
    ASSERT_GT(place, 10);

    Tap("Buttons/Ranking");
    RunUntil(Reads("プレイヤー名 " + journey.OnServer().name));
    CalmPicture("arena_ranking_own");
    const Node& own = *World::Current().FindActive("Own")->Parent();
    EXPECT_NEAR(MiddleOf(own).y, MiddleOf(*World::Current().FindActive("Ranking/Viewport")).y, 12);
    EXPECT_EQ(own.Find<Text>("NumText")->GetText(), std::to_string(place));

    Tap("RewardsButton");
    RunUntil(Reads("現在のスコア"));
    CalmPicture("arena_ranking_position");
    EXPECT_EQ(TextOf("NowPoint"), "120");
    // The rate has the same number as the place: place 40 would have to read 40.0%.
    EXPECT_EQ(TextOf("RateNamText"), fmt::format("{}.0%", place));
    Tap("ContentsTab");
    RunUntil(Reads("～10.0%以下"));
    CalmPicture("arena_ranking_rewards");
    Tap("CloseButton");

    Tap("TopRankTab");
    RunUntil(Shown("element_0/1st"));
    CalmPicture("arena_ranking_top");
    const std::string thisWeeksBest = TextOf("element_0/RankPoint");
    Tap("PrevRankingTab");
    // Both periods fill the same element_0, so the old text is remembered and the wait ends when
    // it differs; waiting for the row to be shown could succeed at once.
    RunUntil({"the last period is listed", [&] { return TextOf("element_0/RankPoint") != thisWeeksBest; }});
    EXPECT_EQ(CountCalls(journey.Server(), "ranking/get_pvp_top"), 2);

    journey.Server().AmendNext("ranking/get_pvp_own", R"({"ranking_list": []})");
    Tap("OwnRankTab");
    RunUntil(Reads("ランキングが取得できませんでした"));
    EXPECT_FALSE(Shown("element_0"));
}

// A name that looks like a size tag must be printed with the tag, not styled by it.
TEST(ArenaTop, OtherPlayersNamesAreShownLetterForLetter) {
    Journey journey(InArena(legend));
    journey.Server().AmendNext("ranking/get_pvp_own",
                               R"({"ranking_list": [{"user_name": "<size=99>大", "character_id": 7}]})");
    Tap("Buttons/Ranking");
    RunUntil(Reads("プレイヤー名 <size=99>大"));
    EXPECT_TRUE(Shown("element_0/EmptyIconPanel"));
}

// The visit after seven days ends the period, sets the points back to 0 and adds presents. The
// second visit must add no more, hence the count taken in between.
TEST(ArenaTop, APeriodsEndIsToldAndRewardedOnce) {
    Journey journey(InArena({.grade = GRADE_PVP::LEGEND, .points = 3000}));
    const std::size_t presents = journey.OnServer().presents.size();
    journey.Server().AdvanceTime(7 * 24 * hour);
    JumpTo("PvpScene");
    RunUntil(Reads("ランキング結果"));
    CalmPicture("arena_period_end");
    EXPECT_EQ(TextOf("PeriodStart"), "2030/04/01");
    EXPECT_EQ(TextOf("PeriodEnd"), "2030/04/08");
    EXPECT_GT(std::stoi(TextOf("RankNumberText")), 3);
    Tap("OkButton");
    RunUntil(Gone("RankingResultDialog"));
    EXPECT_EQ(TextOf("RankPoint"), "0");
    const std::size_t rewarded = journey.OnServer().presents.size();
    EXPECT_GT(rewarded, presents);

    JumpTo("PvpScene");
    EXPECT_FALSE(Shown("RankingResultDialog"));
    EXPECT_EQ(journey.OnServer().presents.size(), rewarded);
}

TEST(ArenaTop, APopupComesAgainOnlyForAnotherResult) {
    Journey journey(InArena());
    // Answers one visit with the given result and returns the popups in the order they came. Each
    // is closed before the next is looked for. The doubled braces are fmt's escape for the single
    // ones of the JSON.
    const auto visit = [&](int periodEnd, int defences) {
        journey.Server().AmendNext(
            "pvp/top",
            fmt::format(
                R"({{"pvp_top": {{"ranking_result": {{"rank": 3, "end_time": {}}}, "pvp_notify": {{"defense_count": {},
                 "get_grade_point": 30, "yell_point_list": [{{"yell_type": 1, "point": 4}}]}}}}}})",
                periodEnd, defences));
        JumpTo("PvpScene");
        std::vector<std::string> popups;
        for (const char* name : {"RankingResultDialog", "DefenseResultDialog"}) {
            if (!Shown(name)) continue;
            popups.push_back(name);
            Tap("OkButton");
            RunUntil(Gone(name));
        }
        return popups;
    };
    // A result is compared with the last one received. The same pair stays silent, and a new end
    // time or count brings back its own popup. A count of 0 shows nothing but replaces the
    // remembered 3, so that 3 is told again after it.
    EXPECT_THAT(visit(1000, 2), ElementsAre("RankingResultDialog", "DefenseResultDialog"));
    EXPECT_THAT(visit(1000, 2), ElementsAre());
    EXPECT_THAT(visit(2000, 2), ElementsAre("RankingResultDialog"));
    EXPECT_THAT(visit(2000, 3), ElementsAre("DefenseResultDialog"));
    EXPECT_THAT(visit(2000, 0), ElementsAre());
    EXPECT_THAT(visit(2000, 3), ElementsAre("DefenseResultDialog"));
}

TEST(ArenaTop, AGameThatEndsAtTheFirstPopupStillTellsTheSecond) {
    Journey journey(InArena());
    journey.Server().AmendNext("pvp/top", R"({"pvp_top": {"ranking_result": {"rank": 3, "end_time": 1000}, "pvp_notify":
        {"defense_count": 2, "get_grade_point": 30, "yell_point_list": [{"yell_type": 1, "point": 4}]}}})");
    JumpTo("PvpScene");
    RunUntil(Shown("RankingResultDialog"));

    // The game ends with the first popup still open. That one counts as told once it has been
    // shown, while the second must survive the restart, since the amended answer was given before
    // it.
    journey.Restart();
    WalkHome();
    JumpTo("PvpScene");
    RunUntil(Shown("DefenseResultDialog"));
    EXPECT_FALSE(Shown("RankingResultDialog")) << "it has been told";
    EXPECT_EQ(TextOf("GetPoint"), "30");
}

TEST(ArenaTop, NeighboursAttackWhileThePlayerIsAway) {
    Journey journey(InArena());
    const sample::DefencePlan plan = journey.Server().PlayerWith(6).Area<sample::DefencePlan>();
    journey.ChangeOnServer(
        [&](sample::Player& player, sample::Possessions) { player.Area<sample::DefencePlan>() = plan; });
    JumpTo("PvpScene");
    EXPECT_FALSE(Shown("DefenseResultDialog"));

    journey.Server().AdvanceTime(13 * hour);
    JumpTo("PvpScene");
    RunUntil(Reads("防衛結果"));
    CalmPicture("arena_defence_report");
    // A copy is kept, so the reference to its defences stays valid to the end of the test.
    const sample::Player player = journey.OnServer();
    const auto& defences = player.Area<sample::AttackHistory>().defences;
    ASSERT_EQ(defences.size(), 4);
    // Each defence that held is worth 10 points and a yell of the second kind, each lost one a
    // yell of the first. With 3 of 4 held, the report would read 30 points, ×1 and ×3.
    const auto held = std::ranges::count(defences, false, &sample::AttackSummary::hasAttackerWon);
    EXPECT_EQ(TextOf("DefenseSuccessNum"), std::to_string(held));
    EXPECT_EQ(TextOf("GetPoint"), std::to_string(held * 10));
    EXPECT_EQ(TextOf("RankPoint"), std::to_string(held * 10));
    EXPECT_EQ(TextOf("Ale1/Badge"), fmt::format("×{}", 4 - held));
    EXPECT_EQ(TextOf("Ale2/Badge"), fmt::format("×{}", held));

    journey.Restart();
    WalkHome();
    JumpTo("PvpScene");
    EXPECT_FALSE(Shown("DefenseResultDialog")) << "it has been told";
}

TEST(ArenaTop, TheBattleResultFrameOpensAtTheTopOfItsList) {
    Journey journey(InArena());
    auto& dialog = PvpTopBattleResultDialog::Create("RewardDialog");
    for (int row = 0; row < 10; ++row) Instantiate("PvpRewardElement", *dialog.Front().Find("Content"));
    const Handle<ScrollBar> bar = dialog.Front().Find<ScrollBar>("Scrollbar");
    dialog.Show();
    Step();
    // Moves the list to its far end just after the dialog was told to show; the bar must be back
    // at 1, the top, once it is open.
    bar->SetValue(0);
    RunUntil(Reads("攻防結果"));
    StepSeconds(1);
    EXPECT_FLOAT_EQ(bar->Value(), 1);
}

} // namespace
} // namespace orvane::test
