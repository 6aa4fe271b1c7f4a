// Who acts when, at whom, and what the hits do when they land.

#include "game/battle/rules/actions/TargetChoice.h"
#include "game/battle/rules/units/SkillManager.h"
#include "tests/support/RulesBattle.h"

#include <gmock/gmock.h>

#include <cmath>

namespace orvane::test {
namespace {

using enum BattleElement;
using Kind = BattleHit::Kind;
using Hit = RulesBattle::Hit;
using testing::ElementsAre;
using testing::IsEmpty;

// Follows a turn from the waiting fighter to the hit that lands: how the order value grows, what
// ends the input window, how damage is split and kept off, whom it aims at, when supports are
// ready and which motion plays meanwhile. The tests build a small RulesBattle, force turns with
// Act, Attack or Special, or let them come frame by frame, and read hits, gauges and motions. Ids
// run through the heroes, then the supports, the helper and last the enemies. A plain attack takes
// 200, on which many expected numbers rest.
TestFighter WithSpecial(std::vector<TestRow> rows, GearMode mode = GearMode::Accel) {
    return {.specials = {{mode, {std::move(rows)}}}};
}

// Returns the steps taken before the condition held, 0 if it does already. It gives up after 1000,
// about 33 seconds, so a condition that is never met fails the caller's comparison instead of
// hanging.
int FramesUntil(RulesBattle& battle, auto condition) {
    int frames = 0;
    for (; !condition() && frames < 1000; ++frames) battle.Step();
    return frames;
}

TEST(ActionLoop, AFighterGainsTwoATickTimesTheGearsFactor) {
    // From 40, with a tick in the first frame and in every fourth after it.
    for (const auto [mode, wait, ticks] : {std::tuple{GearMode::Shield, 20, 30},
                                           {GearMode::Charge, 0, 30},
                                           {GearMode::Charge, 20, 40},
                                           {GearMode::Accel, 20, 12}}) {
        // A turn comes at 100, and the wait of the Charge special attack is added only in Charge.
        // Shield: (100 - 40) / 2 = 30 ticks. Charge with a wait of 20: (120 - 40) / 2 = 40. Accel
        // covers its 60 in 12 ticks, five a tick.
        RulesBattle battle({.heroes = {{.specials = {{GearMode::Charge, {.rows = {{}}, .wait = wait}}}}},
                            .invincibleTime = 9000,
                            .isQuiet = false});
        battle.gear.ChangeMode(mode);
        // The nth tick falls in frame 4n - 3, so 30 ticks take 117 frames.
        EXPECT_EQ(FramesUntil(battle, [&] { return battle.Unit(0).motion.Name() != "wait"; }), ticks * 4 - 3);
    }
}

TEST(ActionLoop, EveryFourthFrameTicksHoweverItsTimeIsRounded) {
    // Frames a hair shorter or longer than a thirtieth would shift the ticks if time were summed
    // up, and 3 seconds would bring many at once. Ticks go by the number of updates instead: the
    // first, the fifth and the ninth add 2.
    for (const float frame : {std::nextafter(1 / 30.f, 0.f), 1 / 30.f, std::nextafter(1 / 30.f, 1.f), 3.f}) {
        RulesBattle battle({.isQuiet = false});
        std::vector<float> values;
        for (int count = 0; count < 9; ++count) {
            battle.actions.Update(frame);
            values.push_back(battle.actions.GetOrder(0)->actionOrderValue);
        }
        EXPECT_THAT(values, ElementsAre(42, 42, 42, 42, 44, 44, 44, 44, 46)) << frame;
    }
}

TEST(ActionLoop, InChargeTheWindowEndsInASpecialOrANormalAttack) {
    // Without input the window closes after 1.5 seconds in a normal attack. A tap brings the
    // special attack at once, and so does a flick to Accel, with Accel's own; a flick to Shield,
    // which has none here, brings a normal attack at once. In the auto setting the second number
    // is 2 for always and 1 for a draw, which is lost here. Paused seconds are not part of the
    // 1.5.
    const struct {
        const char* what;
        std::function<void(RulesBattle&)> input;
        std::string_view motion;
        float after;
    } cases[] = {
        {"nothing", [](auto&) {}, "attack", 1.5f},
        {"a tap", [](auto& battle) { battle.clockBreak.SelectMember(0); }, "special2", 0},
        {"a tap while input is off", [](auto& battle) { battle.run.HoldInput(), battle.actions.InputAttack(0); },
         "attack", 1.5f},
        {"Accel", [](auto& battle) { battle.gear.OnFlick({-50, 10}); }, "special1", 0},
        {"Shield", [](auto& battle) { battle.gear.OnFlick({50, 10}); }, "attack", 0},
        {"auto, always", [](auto& battle) { battle.run.SetAutoSetting({1, 2}), battle.run.SetAuto(true); }, "special2",
         0},
        {"auto, a lost draw", [](auto& battle) { battle.run.SetAutoSetting({1, 1}), battle.run.SetAuto(true); },
         "attack", 1.5f},
        {"a pause", [](auto& battle) { battle.run.Pause(), battle.Run(5), battle.run.PauseRelease(); }, "attack", 1.5f},
    };
    for (const auto& each : cases) {
        RulesBattle battle({.heroes = {{.specials = {{GearMode::Accel, {{{}}}}, {GearMode::Charge, {{{}}}}}}}});
        battle.Act(0);
        ASSERT_EQ(battle.Unit(0).motion.Name(), "standby");
        each.input(battle);
        const int frames = FramesUntil(battle, [&] { return !battle.actions.IsWaitingForInput(0); });
        EXPECT_EQ(battle.Unit(0).motion.Name(), each.motion) << each.what;
        // 0.04 allows for a difference of one frame.
        EXPECT_NEAR(frames * RulesBattle::frame, each.after, 0.04) << each.what;
    }
}

TEST(ActionLoop, ATapInChargeFeedsTheGaugeEvenWithoutASpecialAttack) {
    RulesBattle battle({.heroes = {{}, {.specials = {{GearMode::Charge, {.rows = {{.hate = 70}}, .gauge = 555}}}}}});
    // With the gear held, only the attacks move the gauge, so the sums below are exact.
    battle.gear.GearPause();
    int refusals = 0;
    battle.view.TapRefused.Connect(&battle, [&](auto&) { ++refusals; });
    // Nobody is waiting for input yet, so the tap is refused.
    battle.actions.InputAttack(0);
    EXPECT_EQ(refusals, 1);

    battle.Special(0, GearMode::Charge);
    // Without a special attack the tap gives a normal one with a tenth more damage, 220, and 300
    // for the gauge. The second hero adds its own 555, which makes 855, and its row adds 70 to a
    // hate of 100.
    EXPECT_THAT(battle.TakeValues(), ElementsAre(220));
    EXPECT_EQ(battle.gear.GearGauge(), 300);
    battle.Special(1, GearMode::Charge);
    EXPECT_EQ(battle.gear.GearGauge(), 855);
    EXPECT_EQ(battle.Unit(1).status.hate, 170);
}

TEST(ActionLoop, AnEnemyTakesAllTheActionsOfItsTurnInARow) {
    RulesBattle battle({.enemies = {{.actionsATurn = 3}}, .isQuiet = false});
    battle.Act(1);
    battle.Run(3.5f);
    EXPECT_EQ(battle.Enemy().observation.actionCount, 3);
    // Four more seconds bring no fourth action, so the turn ended with the third.
    battle.Run(4);
    EXPECT_EQ(battle.Enemy().observation.actionCount, 3);
}

TEST(Hits, EachStrikeLandsItsShareAndBuffsButRemovalsActOnce) {
    RulesBattle battle({.heroes = {WithSpecial({{.buffs = {{520, 10}}, .deleteBuffs = 1, .weights = "[2, 1,1]"}})}});
    for (const int code : {301, 302, 303})
        battle.Enemy().enhances.Add(SkillManager::CreateCustomBuff(code, 1, Enhance::SourceType::BattleEffect, false));
    battle.Special(0);
    // The weights 2, 1, 1 split 200 into 100, 50 and 50, each followed by the hits without damage.
    // A removal with each strike would have cleared 301, 302 and 303; only 301 is gone.
    EXPECT_THAT(battle.TakeValues(), ElementsAre(100, 0, 0, 50, 0, 0, 50, 0, 0));
    EXPECT_EQ(battle.Enemy().status.nowHp, 100'000 - 200);
    EXPECT_THAT(battle.Enemy().enhances.GetBattleBuffType(), ElementsAre(302, 303, 520));
    EXPECT_EQ(battle.Unit(0).observation.inflictDebuffNum, 3);
}

TEST(Hits, AMissSparesATargetTheRestOfASupportActionButNotOfASpecialAttack) {
    const TestRow row{.buffs = {{520, 10}}};
    RulesBattle battle(
        {.heroes = {WithSpecial({row}, GearMode::Charge)}, .supports = {{.support = {row}, .cooldown = 0}}});
    battle.Enemy().status.parameter.avoidRate = 2;
    battle.actions.OnOperationSupport(1);
    battle.Run(2);
    // The miss ends the support action for this target, so the buff of the row does not come. The
    // special attack below misses as well, yet its buff still arrives.
    EXPECT_THAT(std::exchange(battle.hits, {}), ElementsAre(Hit{Kind::Miss, 2, 0}));
    battle.Special(0, GearMode::Charge);
    EXPECT_THAT(battle.hits, ElementsAre(Hit{Kind::Miss, 2, 0}, Hit{Kind::Buff, 2, 0}));
}

TEST(Hits, TheInvincibleTimeAndTheShieldStandBeforeThePartysHp) {
    // The attack is worth 200. In Charge it passes the shield by. In Shield, a shield of 50 leaves
    // 150 for the HP, and one of exactly 200 breaks with a Damage hit of 0. An accuracy of -1
    // misses, and this is decided before the invincible time: a Miss still feeds the guardian's
    // gauge, an Invincible hit does not. Shield mode feeds it five times as much, 600 against 120
    // and 450 against 90.
    const struct {
        GearMode mode;
        int invincible, shield, accuracy;
        std::vector<Hit> hits;
        int hpLost, shieldLeft, gauge;
    } cases[] = {
        {GearMode::Charge, 0, 800, 1, {{Kind::Damage, 0, 200}}, 200, 800, 120},
        {GearMode::Shield, 0, 800, 1, {{Kind::Shield, 0, 200}}, 0, 600, 600},
        {GearMode::Shield, 0, 200, 1, {{Kind::ShieldBreak, 0, 200}, {Kind::Damage, 0, 0}}, 0, 0, 600},
        {GearMode::Shield, 0, 50, 1, {{Kind::ShieldBreak, 0, 50}, {Kind::Damage, 0, 150}}, 150, 0, 600},
        {GearMode::Shield, 9000, 800, 1, {{Kind::Invincible, 0, 0}}, 0, 800, 0},
        {GearMode::Charge, 9000, 800, -1, {{Kind::Miss, 0, 0}}, 0, 800, 90},
        {GearMode::Shield, 9000, 800, -1, {{Kind::Miss, 0, 0}}, 0, 800, 450},
    };
    for (const auto& each : cases) {
        RulesBattle battle({.guardian = TestGuardian{each.shield},
                            .enemies = {{.enemySpecial = TestSpecial{{{.accuracy = each.accuracy}}, "special2"}}},
                            .invincibleTime = each.invincible});
        battle.gear.ChangeMode(each.mode);
        battle.Attack(1);
        EXPECT_EQ(battle.hits, each.hits);
        EXPECT_EQ(battle.party.TotalHp(), 100'000 - each.hpLost);
        EXPECT_EQ(battle.party.NowShield(), each.shieldLeft);
        EXPECT_EQ(battle.guardianGauge.CurrentExp(), each.gauge);
    }
}

TEST(Hits, HealingCountsAtOnceAndDamageAtTheEndOfTheFrame) {
    RulesBattle battle({.partyHp = 700});
    battle.Unit(0).HpCal(200);
    // The party is full at 700, so this healing finds nothing to mend, and the 200 booked before
    // it come off in the step. Had the damage counted first, 700 would be left.
    battle.Unit(0).HpCure(200);
    battle.Step();
    EXPECT_EQ(battle.party.TotalHp(), 500);
}

TEST(Hits, AnOverkillIsOneThatExceedsTheTargetsWholeHp) {
    RulesBattle battle({.enemies = {{.hp = 200}, {.hp = 199}, {.hp = 10}}});
    int overkills = 0;
    battle.view.Overkilled.Connect(&battle, [&] { ++overkills; });
    // 200 against 200 HP is a plain kill, against 199 an overkill. The expected numbers are
    // running totals.
    for (const auto [target, expected] : {std::pair{1, 0}, {2, 1}, {3, 1}}) {
        battle.units.TargetSet(target);
        battle.Attack(0);
        EXPECT_EQ(overkills, expected);
    }
}

TEST(Hits, TheSignComesAheadOfTheStrikeAndGoesWithIt) {
    TestFighter enemy;
    // Placed in front of the motions that the fighter has already. The strike comes 2.5 seconds
    // into it.
    enemy.motions.motions.insert(enemy.motions.motions.begin(), {"attack", 3, {{2.5f, "attack"}}});
    RulesBattle battle({.enemies = {enemy}});
    float flash = 0;
    battle.view.AttackForetold.Connect(&battle, [&](auto&, float seconds) { flash = seconds; });
    battle.Act(1);
    // The sign appears 1.3 seconds ahead of the strike, so 2.5 - 1.3 = 1.2 seconds, or 36 frames,
    // after the start.
    EXPECT_NEAR(FramesUntil(battle, [&] { return battle.Enemy().IsSignVisible(); }), 36, 1);
    EXPECT_NEAR(flash, 1.3, 0.04);
    FramesUntil(battle, [&] { return !battle.Enemy().IsSignVisible(); });
    EXPECT_THAT(battle.TakeValues(), ElementsAre(200));
    EXPECT_EQ(battle.Unit(0).motion.Name(), "damage");
}

TEST(Targets, TheTapAimsThePartyUntilItIsRepeatedOrTheEnemyFalls) {
    RulesBattle battle({.heroes = {WithSpecial({{.type = 1}}, GearMode::Charge)}, .enemies = {{.hp = 400}, {}, {}}});
    battle.units.TargetSet(3);
    // A second tap on the same enemy takes the mark away again.
    battle.units.TargetSet(3);
    EXPECT_EQ(battle.units.MarkedTarget(), nullptr);

    battle.units.TargetSet(1);
    battle.Attack(0);
    EXPECT_EQ(battle.units.MarkedTarget(), &battle.Enemy(0));
    // The normal attack left 200 of the 400 HP; this one finishes the enemy, and with it go the
    // mark and the unit that GetUnit finds.
    battle.Special(0, GearMode::Charge);
    EXPECT_TRUE(battle.Enemy(0).IsDead());
    EXPECT_EQ(battle.units.SelectTarget(), nullptr);
    EXPECT_EQ(battle.units.GetUnit(1), nullptr);
}

TEST(Targets, AutoPlayPrefersTheWeakThenTheWoundedThenTheLeastHp) {
    const struct {
        std::vector<TestFighter> enemies;
        int wounded, expected;
    } cases[] = {
        {{{Water, 500}, {Wind, 9000}, {Fire, 500}}, 0, 1},
        {{{Wind, 500}, {Wind, 9000}, {Fire, 500}}, 1, 1},
        {{{Fire, 900}, {Fire, 600}, {Wind, 1}}, 2, 1},
    };
    for (const auto& each : cases) {
        RulesBattle battle({.heroes = {{Fire}}, .enemies = each.enemies});
        // Wounds one enemy by a single point. In the second case the wounded 9000 therefore comes
        // before the whole 500. In the third the enemy had only 1 HP and is out, so the choice
        // falls on the Fire enemy with 600 rather than 900.
        --battle.Enemy(each.wounded).status.nowHp;
        battle.run.SetAuto(true);
        battle.Step();
        battle.Attack(0);
        EXPECT_EQ(battle.hits.at(0).target, battle.Enemy(each.expected).MemberId());
    }
}

TEST(Targets, OnThePartysSideTheSameElementComesFirst) {
    RulesBattle battle({.heroes = {{Wind, 100}, {Fire, 900}}, .supports = {{Fire, 500}}, .enemies = {{Fire}}});
    // The Wind hero has the least HP, but the enemy is Fire and looks among Fire first, where the
    // support's 500 is below the hero's 900. Supports can thus be aimed at as well.
    EXPECT_EQ(TargetChoice(battle, battle.Enemy()).GetTarget(BattleSide::Player), &battle.Unit(2));
}

TEST(Targets, EnemiesGoByHateAndNobodyAimsAtTheDoomed) {
    RulesBattle battle({.heroes = {{}, {}, {}}, .enemies = {{.hp = 500}}});
    for (const auto [drawn, member] : {std::pair{1, 0}, {100, 0}, {101, 1}, {200, 1}, {201, 2}, {299, 2}}) {
        // Each member has a hate of 100, but the draw runs from 1 to 299, and subtracting a half
        // hits the middle of a number's share. So 100 still falls to member 0 and 101 to member 1.
        FixDraws((drawn - 0.5) / 299);
        EXPECT_EQ(battle.units.GetHateRandomUnit()->MemberId(), member) << drawn;
    }
    FixDraws(0.5);
    battle.Unit(0).status.hate = 300;
    battle.Attack(3);
    // Being attacked has cost the target 50 of its hate.
    EXPECT_EQ(battle.Unit(0).status.hate, 250);

    // HpCal only books the damage, and no step follows to apply it. 300 of 500 leave the enemy
    // open to the draw; 600 doom it, and it is passed over before its HP have changed.
    battle.Enemy().HpCal(300);
    EXPECT_NE(battle.units.GetRandomUnit(BattleSide::Enemy), nullptr);
    battle.Enemy().HpCal(300);
    EXPECT_EQ(battle.units.GetRandomUnit(BattleSide::Enemy), nullptr);
}

TEST(Targets, ARowReachesTheSideAndTheElementThatItNames) {
    // Type 2 takes everyone on the side. Side 2 is the opposite one, 0 and 1 are the attacker's
    // own, 3 is the attacker alone, and 9, which names no side, falls back on the opposite one.
    // The targetAttribute of 2 lets only the Water enemy through.
    const std::pair<TestRow, std::vector<int>> cases[] = {
        {{.side = 2, .type = 2}, {2, 3}}, {{.side = 2, .type = 2, .targetAttribute = 2}, {3}},
        {{.side = 1, .type = 2}, {0, 1}}, {{.side = 0, .type = 2}, {0, 1}},
        {{.side = 3, .type = 2}, {0}},    {{.side = 9, .type = 2}, {2, 3}},
    };
    for (const auto& [row, expected] : cases) {
        RulesBattle battle({.heroes = {WithSpecial({row}, GearMode::Charge), {}}, .enemies = {{}, {Water}}});
        battle.Special(0, GearMode::Charge);
        std::vector<int> targets;
        for (const Hit& hit : battle.hits) targets.push_back(hit.target);
        EXPECT_EQ(targets, expected) << row.side;
    }
}

TEST(SupportAction, CoolsDownByTheTurnsOfItsSideAndOnlyOneRunsAtATime) {
    RulesBattle battle({.supports = {{.support = {{}}, .cooldown = 2}},
                        .helper = TestFighter{.support = {{}}},
                        .amend = [](api::BattleStage& stage) { stage.helper_list[0].cool_down_count = 5; }});
    const SupportActionMember& own = *battle.actions.FindSupport(1);
    const SupportActionMember& helper = *battle.actions.FindSupport(2);
    EXPECT_TRUE(helper.IsReady());
    // The 5 from the stage data comes out as 3.
    EXPECT_EQ(helper.CoolDownCount(), 3);

    // The hero's turn counts for the support and the enemy's does not, so the first call finds it
    // one turn short of its two.
    battle.Attack(0);
    battle.Attack(3);
    battle.actions.OnOperationSupport(1);
    EXPECT_FALSE(own.IsActing());
    battle.Attack(0);
    battle.hits.clear();

    battle.actions.OnOperationSupport(1);
    // The other support is acting, so this call is dropped: there is one hit of 200, and the
    // helper stays ready. The count of the one that acted starts again from 0.
    battle.actions.OnOperationSupport(2);
    battle.Run(2);
    EXPECT_THAT(battle.TakeValues(), ElementsAre(200));
    EXPECT_EQ(own.CoolDownCount(), 0);
    EXPECT_FALSE(own.IsReady());
    EXPECT_TRUE(helper.IsReady());
}

TEST(UnitMotion, OneSideIsHeldWhileTheOtherPlaysWhatWasAskedForFirst) {
    RulesBattle battle({});
    battle.Act(0);
    // Changes only the motion; the window for input stays open.
    battle.units.SetPlayerActionAllStandbyToWait();
    EXPECT_EQ(battle.Unit(0).motion.Name(), "wait");
    EXPECT_TRUE(battle.units.IsAllStay() && battle.actions.IsWaitingForInput(0));

    battle.units.UnitPause(BattleSide::Player);
    // The first request stands, and the second does not replace it.
    for (const char* next : {"win", "damage"}) battle.Enemy().motion.SetNextAnim(next);
    battle.Run(1);
    EXPECT_EQ(battle.Unit(0).motion.Time(), 0);
    EXPECT_EQ(battle.Enemy().motion.Name(), "win");
    EXPECT_NEAR(battle.Enemy().motion.Time(), 1, 0.05);
    EXPECT_FALSE(battle.units.IsAllStay());
}

TEST(UnitMotion, QueuedMotionsFollowAndALoopedSectionHoldsUpNoTurn) {
    RulesBattle battle({});
    UnitMotion& motion = battle.Unit(0).motion;
    motion.SetAction("standby", false);
    battle.Run(10);
    EXPECT_EQ(motion.Name(), "standby");
    // The motion repeats a section, so its time stays bounded however long it plays.
    EXPECT_LT(motion.Time(), 1.26f);

    std::vector<std::string> played;
    battle.view.MotionStarted.Connect(&battle, [&](UnitBase&) { played.emplace_back(motion.Name()); });
    motion.AddAction("damage");
    motion.AddAction("win");
    // This plays at once, ahead of the two queued motions. Its callback runs after the next motion
    // has started, which is why "end" follows "damage". When the queue is empty the unit returns
    // to "wait", which loops.
    motion.PlayOnce("standby", [&] { played.emplace_back("end"); });
    battle.Run(10);
    EXPECT_THAT(played, ElementsAre("standby", "damage", "end", "win", "wait"));
    EXPECT_TRUE(motion.Loops());
}

} // namespace
} // namespace orvane::test
