// The ways out of a battle that is not won, an arena's battle, and stages that make no sense.

#include "engine/ui/Image.h"
#include "game/battle/field/EffectManager.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/EnemyUnit.h"
#include "game/battle/scene/BattleSceneController.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/quest/MapPartyData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "sample/server/Player.h"
#include "sample/server/maps/MapRun.h"
#include "tests/support/Battles.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

using Trigger = SceneFlow::Trigger;

// Paid quartz is set to zero along with the free, so the player owns exactly the given number and
// a test can count on the last one being spent.
Start WithQuartz(int quartz) {
    return {.prepare = [quartz](sample::Player& player, auto) {
        player.freeQuartz = quartz;
        player.paidQuartz = 0;
    }};
}

// Returns as soon as the notice of the escape is up, while the escape itself is still under way. A
// caller can therefore still interfere with it, or wait for its end.
void LeaveByThePauseMenu() {
    Tap("PauseBtn");
    Tap("LeaveButton");
    TapLabel("はい");
    RunUntil(Reads("離脱準備中"));
}

// The party is made frail before the scene is entered, and after the start nobody touches
// anything: the enemies themselves bring about the defeat. It returns with the offer of a continue
// on the screen and unanswered.
void FallAndBeOfferedAContinue(Journey& journey) {
    EnterBattle(journey, {.isBoss = true, .amend = MakePartyFrail});
    BeginBattle();
    RunUntil(Reads("全滅しました"), 60);
}

TEST(BattleEndings, TheLastQuartzBuysAContinueAndTheBattleIsWon) {
    Journey journey(WithQuartz(1));
    FallAndBeOfferedAContinue(journey);
    StepSeconds(0.5);
    Picture("battle_continue");
    EXPECT_TRUE(MusicIs("bgm_battle_lose"));

    constexpr int clearedStage = 99; // The server has not heard of the way there.
    const auto party = MapPartyData::GetUserParty(GlobalMemoryData::Player().userId, 1);
    // Only the client's party is changed. If the continue put the server's party in its place, 99
    // would be lost and the check after the tap would fail.
    party->current_stage_id = clearedStage;
    Tap("RecoveryButton");
    RunUntil(Reads("タップしてバトル再開"));
    EXPECT_EQ(party->current_stage_id, clearedStage);
    StepSeconds(1);
    Picture("battle_continued");
    const BattleContainer& battle = PresentBattle();
    // A continue restores the party but leaves the fight standing until a tap, which is why
    // BeginBattle() is called a second time below.
    EXPECT_FALSE(battle.run.IsRun());
    EXPECT_EQ(battle.party.TotalHp(), battle.party.MaxTotalHp());
    // One quartz less one is nothing, and both the client's count and the server's must say so.
    EXPECT_EQ(GlobalMemoryData::Player().TotalQuartz(), 0);
    EXPECT_EQ(journey.OnServer().freeQuartz, 0);

    BeginBattle();
    Step(3);
    EXPECT_TRUE(MusicIs("bgm_battle_boss_normal"));
    WinBattle();
    EXPECT_EQ(journey.OnServer().quests.front().clear_count, 1);
}

TEST(BattleEndings, WithoutQuartzTheOnlyWayOnIsToRetire) {
    Journey journey(WithQuartz(0));
    FallAndBeOfferedAContinue(journey);

    Tap("RecoveryButton");
    RunUntil(Reads("クォーツを購入しますか"));
    Tap("YesButton");
    RunUntil(Reads("現在ショップはご利用いただけません"));
    Tap("OkButton");
    // After the shop's refusal a question is still open and is declined. The retirement is then
    // declined once too, and the offer has to survive that, since the second やめる is tapped on it.
    TapLabel("いいえ");
    TapLabel("やめる");
    TapLabel("いいえ");
    TapLabel("やめる");
    TapLabel("はい");
    RunUntil(Shown("CanvasAnimGameOver"));
    StepSeconds(2);
    Picture("battle_game_over");

    RunUntil(Scene("QuestScene"));
    // The recovery was tapped, yet without quartz it must end in the client: no request for a
    // continue may reach the server.
    EXPECT_EQ(CountCalls(journey.Server(), "battle/continue"), 0);
    EXPECT_FALSE(journey.OnServer().Area<sample::MapRun>().openMap) << "The next login would resume it.";
}

TEST(BattleEndings, RetiringFromAResumedBattleLeadsHome) {
    Journey journey(Start{});
    PrepareBattle(journey, {.isBoss = true, .amend = MakePartyFrail});
    // The battle has been prepared, but its scene has not been entered. The new start finds it
    // open, and the first load leads straight into it as a resumed battle.
    journey.Restart();
    PlayThroughFirstLoad();
    BeginBattle();
    RunUntil(Reads("全滅しました"), 60);

    TapLabel("やめる");
    TapLabel("はい");
    // Retiring from a battle that was entered in the usual way leads to QuestScene, as the test
    // above shows. After a resumed one it is MyPageScene, and the mark of the resumption must be
    // gone.
    RunUntil(Scene("MyPageScene"));
    EXPECT_FALSE(MapShareData::IsResume());
}

TEST(BattleEndings, ADefeatWithAnotherPartyLeftLeadsBackToTheMap) {
    Journey journey(Start{});
    PrepareBattle(journey, {.isBoss = true, .amend = MakePartyFrail});
    // The second party has to be there before the scene is loaded. It is a copy of the first under
    // the number 9, and with it the defeat ends in CanvasAnimLose instead of an offer to continue.
    MapShareData::MapData()->sortie_party_max = 2;
    std::vector<api::SortieParty>& parties = MapPartyData::GetMyPlayer()->party_list;
    parties.push_back(parties.front());
    parties.back().party_no = 9;
    JumpTo("QuestBattleScene");
    BeginBattle();

    RunUntil(Shown("CanvasAnimLose"), 60);
    // The tap goes to the button's place on the screen, as a player's finger would, because the
    // button itself is expected to stay silent.
    Tap(MiddleOf(*World::Current().FindActive("SupportOpen")));
    EXPECT_TRUE(CueSoundDriver::Get().Manager().PhrasesOfGroup("CommonButtonBase").empty())
        << "A button clicks after the battle has ended.";
    StepSeconds(1.8);
    Picture("battle_defeat");
    RunUntil(Scene("QuestMapScene"));
}

TEST(BattleEndings, AnEscapeTakesThreeSecondsAndLeavesTheStageUncleared) {
    Journey journey(Start{});
    EnterBattle(journey, {.isBoss = true});
    BeginBattle();
    // Read while the battle exists: by the time the stage is looked up on the map, the battle's
    // scene has been left.
    const int stageId = PresentBattle().stage->stage_id;

    LeaveByThePauseMenu();
    // Two of the three seconds are over, so the escape must still be pending: the gear has gone to
    // Shield, and no result is settled yet.
    StepSeconds(2);
    Picture("battle_escape");
    EXPECT_EQ(PresentBattle().gear.GetMode(), GearMode::Shield);
    EXPECT_FALSE(PresentBattle().run.Result());

    ArriveAt("QuestMapScene");
    EXPECT_FALSE(MapShareData::GetStage(stageId)->clear_flag);
    // An escape is no defeat, so the party stays on the map.
    EXPECT_TRUE(MapPartyData::HasSortieParty());
}

TEST(BattleEndings, APartyThatFallsWhileEscapingFightsOnAfterItsContinue) {
    Journey journey(WithQuartz(1));
    // With no invincible time the party can be hurt from the first moment, and the blow below
    // counts.
    EnterBattle(journey, {.isBoss = true, .amend = [](api::BattleStage& stage) { stage.invincible_time = 0; }});
    BeginBattle();
    LeaveByThePauseMenu();
    // Damage of exactly the health that is left fells the party in the middle of the escape.
    PresentBattle().party.EntryDamage(PresentBattle().party.TotalHp());

    Tap("RecoveryButton");
    BeginBattle();
    // Four seconds are longer than the three an escape takes. Had the old escape gone on after the
    // continue, the battle would no longer be running here.
    StepSeconds(4);
    EXPECT_TRUE(BattleIsRunning());
    EXPECT_FALSE(Reads("離脱準備中"));
    EXPECT_EQ(World::Current().FindActive("modeeffect/Invincible77GearParticle")->Scale(), Vec2(1, 1))
        << "The continue brought the mode back, and with it the sign's swelling.";
    Tap("PauseBtn");
    EXPECT_TRUE(PresentBattle().run.IsPause());
}

TEST(BattleEndings, EnemiesWhoFallDuringAnEscapeMakeItAVictory) {
    Journey journey(Start{});
    EnterBattle(journey);
    BeginBattle();
    LeaveByThePauseMenu();
    // Each enemy loses just the health it has left, and no frame passes between them, so they fall
    // together while the escape is still pending.
    for (EnemyUnit* enemy : PresentBattle().units.GetEnemyUnit()) enemy->HpCal(enemy->status.nowHp);

    RunUntil(Shown("CanvasAnimWin"));
    EXPECT_FALSE(Reads("離脱準備中"));
    EXPECT_LT(World::Current().FindActive("Treasure")->WorldRect().max.y, 375) << "The drop needs its box.";
}

// The defenders are copies of the player's own party.
TEST(BattleEndings, AnArenaBattleShowsTheDefendersSharedGaugeAndEndsInItsOwnResult) {
    Journey journey(Start{});
    PrepareBattle(journey);
    // Everything that makes this an arena's battle is set between the preparation and the jump,
    // because the scene is built from these data when it is loaded.
    MapShareData::MapData()->map_type = CommonConstant::MAP_TYPE::PVP;
    api::BattleStage& stage = *MapShareData::GetBattleStage();
    // The usual enemies are taken away, which leaves the defenders as the only opponents.
    stage.enemy_party = {};
    stage.pvp_enemy_party = MakeShared<api::PlayerEnemyParty>(
        api::PlayerEnemyParty{.hp_total = 2500,
                              .hp_max_total = 3000,
                              .main_character_list = stage.player_party.main_character_list,
                              .support_character_list = stage.player_party.support_character_list});
    MapPartyData::SetPvPGuardians(MapPartyData::GetGuardianList());
    stage.pvp_enemy_party->guardian_list = stage.player_party.guardian_list;
    JumpTo("QuestBattleScene");
    BeginBattle();
    BattleParty& defenders = PresentBattle().pvpEnemyParty;
    // Half of the shield's maximum is absorbed, so the gauge should be filled to 0.5 once it has
    // had two seconds to follow.
    defenders.Absorb(defenders.MaxShield() / 2);
    StepSeconds(2);
    Picture("battle_arena");
    EXPECT_NEAR(World::Current().FindActive("PvPGauge/Shield/Fill")->Get<Image>()->FillAmount(), 0.5, 0.01);
    EXPECT_TRUE(Shown("ShieldActive"));
    EXPECT_TRUE(MusicIs("bgm_battle_pvp"));
    EXPECT_TRUE(Shown("PvPGauge"));

    // The amendment applies to the next reply of battle/end and must be in place before the fight
    // is over. With a pvp_result in that reply the scene goes on to PvpResult.
    journey.Server().AmendNext("battle/end", R"({"pvp_result": {"reward_list": [{"number": 1}]},
                                                 "battle_result": {"battle_result": 1}})");
    FightToTheEnd();
    RunUntil(Shown("QuestClearAnim"));
    EXPECT_EQ(BattleScene().next, Trigger::PvpResult);
}

TEST(BattleEndings, AStageThatMakesNoSenseIsLoggedAndFoughtOrCalledOff) {
    using Stage = api::BattleStage;
    // Each case names a text that the log must contain, the change that spoils the stage, and
    // whether the battle is fought all the same. The lambdas capture nothing, so they fit a plain
    // function pointer.
    const struct {
        std::string error;
        void (*amend)(Stage&);
        bool isFought;
    } cases[] = {
        {"more than 3", [](Stage& stage) { stage.enemy_party.enemy_list.resize(4, stage.enemy_party.enemy_list[0]); },
         true},
        {"without a maximum", [](Stage& stage) { stage.gear_gauge = {}, stage.guardian_gauge = {}; }, true},
        {"背景マスターデータ", [](Stage& stage) { stage.stage_bg_id = 999; }, true},
        {"999", [](Stage& stage) { stage.enemy_party.enemy_list = {{.enemy_id = 999}}; }, false},
        {"999", [](Stage& stage) { stage.player_party.main_character_list = {{.user_character_id = 999}}; }, false},
    };
    Journey journey(Start{});
    // One journey serves all cases. Each prepares its battle anew and spoils it before the jump,
    // and its expected error is bound to that one turn of the loop.
    for (const auto& [error, amend, isFought] : cases) {
        SCOPED_TRACE(error);
        const ExpectedError logged(error);
        PrepareBattle(journey);
        amend(*MapShareData::GetBattleStage());
        JumpTo("QuestBattleScene");
        if (isFought) {
            BeginBattle();
            StepSeconds(3);
        } else {
            EXPECT_TRUE(Scene("QuestMapScene"));
        }
    }
}

TEST(BattleEndings, AnOpeningWithoutItsShowsStillLeadsIntoTheBattle) {
    Journey journey(Start{});
    // A template without children takes the place of the opening's canvas, so the shows that would
    // play on it are not to be found.
    MountFiles({{"CanvasNormalAnim.xml", R"(<Template name="CanvasNormalAnim"/>)"}});
    const ExpectedError logged("Invincible77");
    bool isSpoiled = false;
    const StepHook spoil([&](double) {
        const Handle<EffectManager> effects = World::Current().Scene().GetBelow<EffectManager>();
        // The order of the two conditions matters: as long as there is no effect manager, the
        // exchange is not reached and the flag stays down. The first frame with a manager raises
        // it, and later frames return at once.
        if (!effects || std::exchange(isSpoiled, true)) return;
        for (const char* effect : {"Invincible77Start", "Invincible77CameraMove", "Invincible77Bg"})
            effects->PreLoad(effect, "Invincible77Missing", "");
    });
    EnterBattle(journey);
    RunUntil(BattleIsRunning(), 2);
}

TEST(BattleEndings, AQuestThatEndsInDefeatLeadsToItsOwnResult) {
    Journey journey(Start{});
    EnterBattle(journey, {.isBoss = true, .amend = MakePartyFrail});
    // A quest_result in the reply is enough to send a defeat on to QuestResult. It has to be
    // arranged before the party falls, since the end of the battle fetches the reply.
    journey.Server().AmendNext("battle/end", R"({"quest_result": {"user_quest": {"quest_id": 101}}})");
    BeginBattle();
    RunUntil(Shown("CanvasAnimGameOver"), 60);
    EXPECT_EQ(BattleScene().next, Trigger::QuestResult);
}

TEST(BattleEndings, AnOutcomeThatNobodyKnowsLeadsBackToTheMap) {
    Journey journey(Start{});
    EnterBattle(journey, {.amend = MakeEnemiesFrail});
    // The outcome 7 is one the client does not know. It must be logged, and the player must not be
    // left standing in the finished battle.
    journey.Server().AmendNext("battle/end", R"({"battle_result": {"battle_result": 7}})");
    const ExpectedError logged("unknown outcome");
    WinBattle();
    RunUntil(Scene("QuestMapScene"));
}

} // namespace
} // namespace orvane::test
