/*
 * Plays attacks on another player's map, from the opponent list to the yell, and compares what the
 * result scene prints with the sample server's records. The ArenaAttack tests drive a whole attack
 * from InArena, so points, grade and coins come from the server. The ArenaResult tests skip the
 * attack: AtResult puts a made-up result into MapShareData for PvpResultScene, which gives full
 * control over grades, rewards and yells. Both kinds then go through the same result steps.
 */
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/user/PlayerInfo.h"
#include "sample/server/JapanTime.h"
#include "sample/server/arena/AttackRecord.h"
#include "sample/server/arena/Yells.h"
#include "tests/support/Arena.h"
#include "tests/support/Battles.h"
#include "tests/support/Lists.h"
#include "tests/support/MapPlay.h"
#include "tests/support/TestDate.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using CommonConstant::RESOURCE_TYPE;

// Names the sprite on the badge, so a test can tell the old grade from the new one. The badge must
// be active, as the node found is used without a check.
std::string BadgeOnThePanel() {
    return std::string(World::Current().FindActive("RankBadgeBase/Badge")->Get<Image>()->GetSprite()->Name());
}

// The result's scene, as a battle would hand over to it.
Start AtResult(api::PvpResult result, api::ChangeCurrency quartz = {}) {
    // Captured by value, since this runs after AtResult has returned and its parameters are gone.
    return {.scene = "PvpResultScene", .handOver = [=] {
                MapShareData::SetPvPResult(MakeShared<api::PvpResult>(result));
                MapShareData::SetQuartz(MakeShared<api::ChangeCurrency>(quartz));
            }};
}

// The points add up across the screen: 60 held and 80 won make 140, and the next grade at 300 is
// then 160 away.
TEST(ArenaAttack, AWinPromotesAndEndsWithAYell) {
    Journey journey(InArena({.points = 60}));
    OpenOpponents();
    Challenge("ひなた");
    SendOutParty();
    Picture("arena_map");
    SettleTheWayToTheBoss();

    RunUntil(Shown("UpTitle"));
    StepSeconds(0.6);
    Picture("arena_promotion");
    EXPECT_EQ(TextOf("BeforeRankText"), "階級 ルーキー");
    RunUntil(Shown("OkButtonBase"), 4);
    Picture("arena_result");
    EXPECT_EQ(TextOf("GetRankPointText"), "80");
    EXPECT_EQ(TextOf("NowRankPointText"), "140");
    EXPECT_EQ(TextOf("NextRankNeedPointText"), "300");
    EXPECT_EQ(TextOf("NextRankResultPointText"), "160");
    EXPECT_GT(journey.OnServer().coin, 5000);
    EXPECT_EQ(GlobalMemoryData::Player().header.coin, journey.OnServer().coin);

    Tap("OkButtonBase");
    // Five yells are left for the day and three more earn quartz; after the one sent here, the
    // next dialog counts two.
    RunUntil(Reads("今日はあと5回エールを送れます。あと3回"));
    CalmPicture("arena_yell");
    Tap("Yell2");
    RunUntil(Reads("あと  2回エールを送るとクォーツＧＥＴ！"));
    CalmPicture("arena_yell_sent");
    Tap("YellResultDialog/OkButton");
    ArriveAt("PvpScene");
    EXPECT_EQ(TextOf("RankPoint"), "140");
    EXPECT_EQ(journey.OnServer().Area<sample::AttackHistory>().attacks.at(0).yellType,
              CommonConstant::YELL_TYPE::STRONG);
}

// Giving up costs 20 points, and 3600 less 20 is 3580, which falls out of gold B into gold C.
TEST(ArenaAttack, GivingUpAgainstALowerGradeDemotes) {
    Journey journey(InArena({.grade = GRADE_PVP::GOLD_B, .points = 3600}));
    OpenOpponents();
    Challenge("ミナト");
    RetireAtOnce();

    RunUntil(Shown("DownTitle"));
    StepSeconds(0.6);
    Picture("arena_demotion");
    EXPECT_EQ(TextOf("BeforeRankText"), "階級 ゴールド B");
    // Checked twice, because the badge keeps the old grade while the demotion is announced and has
    // changed by the time the results can be confirmed.
    EXPECT_EQ(BadgeOnThePanel(), "pvpmain_embicn_goldB");
    HurryToResultsOk();
    EXPECT_EQ(BadgeOnThePanel(), "pvpmain_embicn_goldC");
    EXPECT_EQ(TextOf("GetRankPointText"), "-20");

    Tap("OkButtonBase");
    Tap("CloseButton");
    ArriveAt("PvpScene");
    EXPECT_EQ(TextOf("RankPoint"), "3580");
    EXPECT_EQ(CountCalls(journey.Server(), "pvp/send_yell"), 0);
}

TEST(ArenaAttack, ARealDefeatEndsTheAttack) {
    Journey journey(InArena({.grade = GRADE_PVP::PLATINUM_A, .points = 8400}));
    OpenOpponents();
    Challenge("ミナト");
    SendOutParty();
    for (const int stageId : WayToTheBoss()) {
        Attack(stageId);
        // The stage with a player's party is left unsettled: the loop stops once Attack has chosen
        // it, and BeginBattle below then starts that fight.
        if (MapShareData::GetBattleStage()->pvp_enemy_party) break;
        SettleBattle(Outcome::Win);
    }
    BeginBattle();
    StepSeconds(3);
    Picture("arena_battle_lost");
    RunUntil(Scene("PvpResultScene"), 600);
    HurryToResultsOk();
    EXPECT_EQ(TextOf("GetRankPointText"), "-60");
    EXPECT_FALSE(journey.OnServer().Area<sample::AttackHistory>().attacks.at(0).hasAttackerWon);
}

TEST(ArenaAttack, AnAttackThatWasResumedEndsAtHome) {
    Journey journey(InArena({.grade = GRADE_PVP::GOLD_B, .points = 3600}));
    OpenOpponents();
    Challenge("ミナト");
    const GRADE_PVP grade = MapShareData::GetGradePvp();
    // A grade above ROOKIE is demanded first, since the comparison after the restart would prove
    // little with a grade that might be a mere starting value.
    ASSERT_GT(grade, GRADE_PVP::ROOKIE);
    journey.Restart();
    PlayThroughFirstLoad();
    Tap("YesButton");
    EXPECT_EQ(MapShareData::GetGradePvp(), grade) << "It chooses the battles' music.";
    RetireAtOnce();
    HurryToResultsOk();
    Tap("OkButtonBase");
    Tap("CloseButton");
    ArriveAt("MyPageScene");
    EXPECT_FALSE(MapShareData::IsResume());
}

// The figures fit together: 9050 points and 80 more give 9130 and the step from platinum A to
// legend, and 40 experience and 20 more give 60, past the 50 at which level 2 begins.
TEST(ArenaResult, PlaysEveryStepForANewLegend) {
    Journey journey(AtResult(
        {.user_ranking = {.grade = GRADE_PVP::LEGEND, .ranking_rank = 77},
         .grade_point = {.grade_point = 9130},
         .grade_change = {.grade = GRADE_PVP::LEGEND,
                          .grade_point = 9130,
                          .grade_before = GRADE_PVP::PLATINUM_A,
                          .grade_before_point = 9050},
         .levelup_user = {.user_id = 1,
                          .level = 2,
                          .exp = 60,
                          .exp_min = 50,
                          .exp_max = 120,
                          .get_exp = 20,
                          .old_level = 1,
                          .old_exp = 40,
                          .old_exp_max = 50},
         .reward_list = {{.type = RESOURCE_TYPE::MONEY, .number = 100},
                         {.type = RESOURCE_TYPE::CHARACTER, .id = 1051, .number = 1}},
         .reward_treasure_list = {{.treasure_box_type = CommonConstant::TREASURE_BOX_TYPE::STEP,
                                   .treasure_box_rarity = CommonConstant::TREASURE_BOX_RARITY::GOLD,
                                   .reward_list = {{.type = RESOURCE_TYPE::MATERIAL, .id = 1001, .number = 2}}}},
         .yell_point_list = {{.yell_type = 1, .point_max = 3}, {.yell_type = 2, .point_max = 2}}},
        {.currency_type = CommonConstant::CURRENCY_TYPE::PAY, .balance = 4, .balance_before = 1}));
    // The expected 3 is the difference of the two balances, 4 less 1, and not the new balance
    // itself; the free quartz is left alone.
    EXPECT_EQ(GlobalMemoryData::Player().header.quartz_charge, 3);
    EXPECT_EQ(GlobalMemoryData::Player().header.quartz_free, 50);

    // The steps come one after another and each waits for a tap. Gone is awaited before the next
    // name, so a step that ignored its tap fails here and is not mistaken for its successor.
    for (const char* step : {"GetCharaImageDisplay", "TreasureBoxOpen", "TinyPopup", "UpTitle"}) {
        RunUntil(Shown(step));
        StepSeconds(0.5);
        if (Shown("UpTitle")) {
            Picture("arena_new_legend");
            EXPECT_EQ(TextOf("BeforeRankText"), "階級 プラチナ A");
            EXPECT_EQ(BadgeOnThePanel(), "pvpmain_embicn_platinumA");
        }
        Tap(Vec2{0, 0});
        RunUntil(Gone(step), 0.5);
    }
    EXPECT_EQ(BadgeOnThePanel(), "pvpmain_embicn_legend");
    EXPECT_TRUE(Gone("NextRankResultPointText") && Gone("NextRank")) << "There is none.";
    EXPECT_EQ(TextOf("Item1/Num"), "x2");

    Tap("OkButtonBase"); // No yell is left.
    ArriveAt("PvpScene");
}

// No levelup_user is handed over, so the player's rank has to stay at 1 instead of taking on an
// empty value.
TEST(ArenaResult, ALegendWithoutExperienceEarnsTheYellsReward) {
    Journey journey(AtResult(
        {.user_ranking = {.grade = GRADE_PVP::LEGEND, .ranking_rank = 12},
         .grade_point = {.grade_point = 12'340},
         .reward_grade_point_list = {{.grade_point = 80}},
         .yell_point_list = {{.yell_type = 1, .point = 3, .point_max = 3}, {.yell_type = 2, .point_max = 2}}}));
    HurryToResultsOk();
    CalmPicture("arena_result_legend");
    EXPECT_EQ(GlobalMemoryData::Player().header.rank, 1);
    EXPECT_EQ(TextOf("NowRankPointText"), "12,340");
    EXPECT_EQ(TextOf("LegendRankingNumText"), "12");
    EXPECT_EQ(TextOf("GetRankPointTitle"), "今回獲得LP");
    EXPECT_FALSE(Shown("NextRankPointSlider") || Shown("RankUpImage") || Shown("RankDownImage"));

    // The server knows nothing of a made-up result, so the attack that the yell refers to is
    // entered before the dialog opens. Two yells of the second kind are already logged for the
    // day: that kind is used up, and the next yell is the third, which earns the reward.
    journey.ChangeOnServer([](sample::Player& player, sample::Possessions) {
        player.Area<sample::AttackHistory>().attacks = {{.id = "last", .defender = {.userId = 1}}};
        player.Area<sample::YellLog>() = {.day = sample::StartOfDay(testDate), .sent = {0, 2}, .recordId = "last"};
    });
    Tap("OkButtonBase");
    RunUntil(Shown("Yell2"));
    EXPECT_FALSE(World::Current().FindActive("Yell2")->Get<Button>()->IsInteractable());
    Tap("Yell1");
    RunUntil(Reads("エール報酬GET！"));
    CalmPicture("arena_yell_reward");
    EXPECT_EQ(TextOf("GetBadge"), "x3");
}

} // namespace
} // namespace orvane::test
