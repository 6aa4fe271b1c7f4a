// How battles end and go on, what the server is told, and what bad data does to them.

#include "engine/data/Json.h"
#include "game/battle/rules/BattleReport.h"
#include "game/battle/rules/BattleSetup.h"
#include "game/battle/rules/units/BattleEnhancer.h"
#include "game/data/character/CharacterData.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RulesBattle.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using EndState = BattleResult::EndState;
using testing::ElementsAre;
using testing::Pair;

// 1234 milliseconds, which the battle counts as 1.24 seconds, rounded up to the hundredth. The
// gear gauge comes back full, so Bullet Time is ready.
const api::BattleContinue granted{.invincible_time = 1234, .gear_gauge = {10000, 10000}};

// The heroes share one pool of HP, so a hit on the first for all that is left fells the whole
// party. The step lets the run take notice.
void FellParty(RulesBattle& battle) {
    battle.Unit(0).HpCal(battle.party.TotalHp());
    battle.Step();
}

TEST(BattleRun, AWinWaitsForTheEnemiesFallToBeShown) {
    RulesBattle battle({.enemies = {{.hp = 100}, {.hp = 100}}, .invincibleTime = 9000});
    int falls = 0, fallen = 0;
    battle.view.EnemiesFell.Connect(&battle, [&] { ++falls; });
    battle.view.UnitFell.Connect(&battle, [&](auto&) { ++fallen; });
    battle.run.SetAutoSetting({.clockBreakTargetType = 1});
    battle.run.SetAuto(true);
    for (const int index : {0, 1}) battle.Enemy(index).HpCal(300);
    battle.Step();
    EXPECT_EQ(fallen, 2);

    // The automatic player must not start a Clock Break now, since all enemies have fallen. The
    // result holds back as well, until `Win` is called.
    battle.guardianGauge.SetExp(3000);
    battle.Run(5);
    EXPECT_EQ(falls, 1);
    EXPECT_FALSE(battle.clockBreak.IsClockBreak() || battle.run.Result() || battle.run.IsInput());
    battle.run.Win();
    EXPECT_EQ(battle.run.Result()->endState, EndState::Win);
    EXPECT_EQ(battle.run.Result()->invincibleTime, 9);
    // Each enemy had 100 HP and took 300, yet is listed at 0 and not below.
    EXPECT_THAT(battle.run.Result()->enemyHps, ElementsAre(Pair(1, 0), Pair(2, 0)));
}

TEST(BattleRun, WhenBothSidesFallTogetherItIsADefeat) {
    RulesBattle battle({.enemies = {{.hp = 100}}});
    // No step comes between the two falls, so the next one finds both sides down at once.
    battle.Enemy().HpCal(100);
    FellParty(battle);
    EXPECT_EQ(battle.run.Result()->endState, EndState::Lose);
    EXPECT_THAT(battle.run.Result()->enemyHps, ElementsAre(Pair(1, 100)));
}

TEST(BattleRun, AnEscapeTakesThreeSecondsInWhichOnlyTheEnemiesAct) {
    RulesBattle battle({.isQuiet = false});
    battle.Run(1);
    battle.run.Pause();
    battle.run.StartEscape();
    EXPECT_EQ(battle.gear.GetMode(), GearMode::Shield);
    EXPECT_FALSE(battle.run.CanPause());
    // Stops just short of the three seconds; the next tenth goes past them.
    battle.Run(2.95f);
    EXPECT_FALSE(battle.run.Result());
    battle.Run(0.1f);
    EXPECT_EQ(battle.run.Result()->endState, EndState::Escape);
    EXPECT_EQ(battle.Unit(0).observation.actionCount, 0);
    EXPECT_EQ(battle.Enemy().observation.actionCount, 1);
}

TEST(BattleRun, AContinueLeavesNothingOfTheDefeatBehind) {
    // Each moment leaves something behind that would disturb the battle after the continue: a
    // half-done attack, an order waiting for input, the countdown of an escape, or another gear
    // mode.
    const std::pair<const char*, std::function<void(RulesBattle&)>> moments[] = {
        {"in mid-attack", [](auto& battle) { battle.Act(0), battle.actions.InputAttack(0), battle.Act(2); }},
        {"waiting for a tap", [](auto& battle) { battle.Act(0); }},
        {"in mid-escape", [](auto& battle) { battle.run.StartEscape(); }},
        {"in Bullet Time", [](auto& battle) { battle.gear.SetGearGaugeMax(), battle.gear.IgnitionBulletMode(); }},
    };
    for (const auto& [moment, prepare] : moments) {
        SCOPED_TRACE(moment);
        RulesBattle battle({.supports = {{.attack = 0}}, .guardian = TestGuardian{500}});
        BattleEnhancer(battle).AddStageItemBuff(EnhanceParameter::ParameterType::DamageRatio);
        // Uses up the guardian's shield, which has to be back at 500 after the continue. The
        // item's damage bonus must be gone by then, or the hero's hit at the end would deal more
        // than 200.
        battle.party.Absorb(500);
        prepare(battle);
        FellParty(battle);
        battle.Unit(0).HpCal(777); // A late hit, and a late heal.
        battle.Unit(0).HpCure(777);
        battle.Run(5);
        // Neither the hit nor the heal may reach a party that has fallen; 777 HP would otherwise
        // bring it back to life.
        EXPECT_FALSE(battle.party.IsAlive());

        battle.run.Continue(granted);
        battle.run.Start();
        EXPECT_FLOAT_EQ(battle.limitTime.InvincibleTime(), 1.24f);
        // Longer than an escape lasts, so a countdown that survived the continue would end the
        // battle here. It also outlasts the invincible time, so the enemy's hit below counts.
        battle.Run(4);
        EXPECT_FALSE(battle.run.Result());
        EXPECT_EQ(battle.party.TotalHp(), 100'000);
        EXPECT_EQ(battle.party.NowShield(), 500);
        EXPECT_EQ(battle.gear.GetMode(), GearMode::Charge);
        EXPECT_TRUE(battle.gear.IsBulletTimeReady() && battle.actions.FindSupport(1)->IsReady());
        battle.Attack(0);
        battle.Attack(2);
        EXPECT_THAT(battle.TakeValues(), ElementsAre(200, 200));
    }
}

TEST(BattleRun, DefendersShareTheirHpBehindTheirOwnGuardiansShield) {
    RulesBattle battle({.enemies = {{.hp = 300}, {}}, .isPvP = true, .enemyGuardian = TestGuardian{250}});
    // The shield of 250 takes the first 200 whole and 50 of the second hit, so the pool goes from
    // 300 to 150, and the third hit empties it.
    for (const int left : {300, 150, 0}) {
        battle.Attack(0);
        EXPECT_EQ(battle.pvpEnemyParty.TotalHp(), left);
    }
    EXPECT_EQ(battle.run.Result()->endState, EndState::Win);
    EXPECT_TRUE(battle.Enemy(0).IsDead() && battle.Enemy(1).motion.Name() == "damage");

    const auto report = BattleReport::End(battle);
    // The shared pool is reported as one entry, not one for each defender, while the scores list
    // one hero and two defenders.
    EXPECT_EQ(ToJson(report.enemy_list), R"([{"slot_no":0,"hp":0}])");
    EXPECT_EQ(report.battle_score_party_list.at(1).user_id, RulesBattle::defender);
    EXPECT_EQ(report.battle_score_character_list.size(), 3u);
}

TEST(BattleReport, TellsHowTheBattleStands) {
    RulesBattle battle({.heroes = {{}, {}},
                        .supports = {{.attack = 0}},
                        .helper = TestFighter{.attack = 0, .cooldown = 1},
                        .enemies = {{.hp = 500}, {.hp = 900}},
                        .amend = [](api::BattleStage& stage) { stage.enemy_party.enemy_list[0].hp = 0; }});
    battle.gear.ChangeMode(GearMode::Shield);
    // Ids run on through heroes, support, helper and enemies, so 5 is the second enemy; the first
    // enters with 0 HP. The second loses 200 to each hero and 125 to the Clock Break: 900 - 525 =
    // 375.
    for (const int id : {0, 1, 5}) battle.Attack(id);
    battle.guardianGauge.SetExp(3000);
    battle.run.ClockBreak();
    battle.Run(1);
    // More than an `int` holds: the party's score has to stop at INT_MAX instead of wrapping
    // round.
    battle.Unit(1).observation.totalDamage = 5'000'000'000;
    FellParty(battle);

    const auto report = BattleReport::End(battle);
    EXPECT_EQ(std::tuple(report.stage_id, report.party_no, report.clock_break, report.remnant_hp),
              std::tuple(7, 2, 1, 0));
    EXPECT_EQ(ToJson(report.enemy_list), R"([{"slot_no":1,"hp":0},{"slot_no":2,"hp":375}])");
    EXPECT_EQ(ToJson(BattleReport::Continue(battle).enemy_list), ToJson(report.enemy_list));
    EXPECT_EQ(report.party_status.support_character_list.at(0).cool_down_count, 2);
    EXPECT_EQ(report.party_status.helper_character_list.at(0).cool_down_count, 1);
    EXPECT_EQ(report.battle_score_character_list.at(0).damage, 200);
    EXPECT_EQ(report.battle_score_character_list.at(3).user_id, RulesBattle::friendOfPlayer);
    const api::BattleScoreParty& score = report.battle_score_party_list.at(0);
    EXPECT_EQ(std::tuple(score.damage, score.receive_damage, score.action_count), std::tuple(INT_MAX, 100'000, 2));
}

// Works on a copy, so the standard set keeps its motions for the other fighters.
MotionSet Without(std::initializer_list<std::string_view> names) {
    MotionSet set = MotionSet::Standard();
    for (const std::string_view name : names)
        std::erase_if(set.motions, [&](const Motion& motion) { return motion.name == name; });
    return set;
}

// A broken part must not stop the rest of the action. A special attack without a record becomes
// one hit of 220, and a hit list that cannot be read falls back to equal shares: 200 over three
// strikes is 66, 66 and 68. A row with an unknown target gives way to the next, and an unknown
// attribute counts as neutral. The enemy with neither an attack nor a wait motion deals nothing,
// but its order still comes to an end.
TEST(BadBattleData, IsLoggedAndTheActionStillLandsWhole) {
    const auto accel = [](TestSpecial special, MotionSet motions = MotionSet::Standard()) {
        return BattlePlan{.heroes = {{.specials = {{GearMode::Accel, special}}, .motions = motions}}};
    };
    const struct {
        const char* error;
        BattlePlan plan;
        int actor;
        std::vector<int> values;
    } cases[] = {
        {"Hero has a special attack that the master data lacks", accel({}), 0, {220}},
        {"Enemy has a special attack that the master data lacks",
         {.enemies = {{.enemySpecial = TestSpecial{{}, "special1"}}}},
         1,
         {220}},
        {"The hit list \"[2,x]\" is broken", accel({{{.weights = "[2,x]"}}}), 0, {66, 66, 68}},
        {"The hit list \"7\" is broken", accel({{{.weights = "7"}}}), 0, {66, 66, 68}},
        {"special1というモーションはありません", accel({{{}}}, Without({"special1"})), 0, {200}},
        {"danceというモーションはありません",
         {.enemies = {{.enemySpecial = TestSpecial{{{}}, "dance"}}}},
         1,
         {66, 66, 68}},
        {"attackというモーションはありません", {.enemies = {{.motions = Without({"attack", "wait"})}}}, 1, {}},
        {"unknown target type 7", accel({{{.type = 7}, {}}}), 0, {66, 66, 68}},
        {"unknown attribute 9", {.enemies = {{BattleElement::ALL}}}, 1, {200}},
    };
    for (const auto& each : cases) {
        // Stands before the battle, so that errors logged while that is being built are covered
        // too.
        const ExpectedError error(each.error);
        RulesBattle battle(each.plan);
        battle.gear.ChangeMode(GearMode::Accel);
        battle.Attack(each.actor);
        EXPECT_EQ(battle.TakeValues(), each.values) << each.error;
        // The order has to be back to waiting, or the fighter would be stuck in this action.
        EXPECT_EQ(battle.actions.GetOrder(each.actor)->Status(), ActionOrder::ActionStatus::ActionWait) << each.error;
    }
}

TEST(BadBattleData, ASupportMemberWithoutAMotionBlocksNoOther) {
    const ExpectedError error("no motion for a support action");
    RulesBattle battle({.supports = {{.support = {{}}, .cooldown = 0, .motions = Without({"support1", "attack"})},
                                     {.support = {{}}, .cooldown = 0}}});
    battle.actions.OnOperationSupport(1);
    battle.actions.OnOperationSupport(2);
    // Both members were ordered, but the first lacks the motions to act with, so a single 200
    // comes out.
    battle.Run(2);
    EXPECT_THAT(battle.TakeValues(), ElementsAre(200));
}

TEST(BadBattleData, AMaximumOfZeroIsNeverFullAndDividesNothing) {
    const ExpectedError error("without a maximum");
    RulesBattle battle({.enemies = {{.hp = 0}}, .amend = [](api::BattleStage& stage) {
                            stage.gear_gauge.max = stage.guardian_gauge.max = 0;
                            stage.enemy_party.enemy_list[0].hp = 5;
                        }});
    battle.run.SetAutoSetting({3, 1, 1});
    battle.run.SetAuto(true);
    // 0 out of 0 must not pass for a full gauge: neither this call nor the automatic player may
    // start Bullet Time or a Clock Break.
    battle.gear.IgnitionBulletMode();
    battle.Attack(1);
    battle.Attack(0);
    EXPECT_EQ(battle.run.Result()->endState, EndState::Win);
    EXPECT_EQ(battle.party.observation.clockBreakCount + battle.gear.GetUseBulletTimeNum(), 0);
    // A floating-point division of 0 by 0 would show here, since the NaN it gives is not equal to
    // 0.
    EXPECT_EQ(battle.gear.GaugeRatio() + battle.guardianGauge.Ratio() + battle.party.ShieldRatio(), 0);
}

TEST(BadBattleData, WhoeverHasNoPlaceOrNoRecordIsLeftOut) {
    {
        const ExpectedError error("more than 3 fighters");
        EXPECT_EQ(RulesBattle({.enemies = {{}, {}, {}, {}}}).units.GetEnemyParty().size(), 3u);
    }
    {
        const ExpectedError error("is unknown");
        const auto lose = [](api::BattleStage& stage) {
            stage.player_party.main_character_list[0].user_character_id = -5;
        };
        // With the first hero left out, the second takes id 0, and the enemy follows with 1
        // instead of 2.
        EXPECT_EQ(RulesBattle({.heroes = {{}, {}}, .amend = lose}).Enemy().MemberId(), 1);
        EXPECT_FALSE(RulesBattle({.amend = lose}).isBuilt);
    }
    const ExpectedError error("is not in the master data");
    EXPECT_FALSE(
        RulesBattle({.amend = [](api::BattleStage& stage) { stage.enemy_party.enemy_list[0].enemy_id = -5; }}).isBuilt);
    BattleContainer blank(BattleSetup::CreateBattleStage());
    EXPECT_FALSE(BattleSetup::Build(blank, {}));
}

} // namespace
} // namespace orvane::test
