// The gear, Bullet Time, the invincible time and the Clock Break.

#include "game/battle/rules/BattleRule.h"
#include "game/server/AppTime.h"
#include "tests/support/RulesBattle.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using enum BattleElement;
using Phase = ClockBreakStatus;
using testing::ElementsAre;

// Checks how the gear, the timed modes and the clocks of a battle act on each other, by putting a
// RulesBattle into a state, letting simulated time pass with Run or Step and comparing what the
// battle shows. Bullet Time is entered through this helper, which fills the gauge first because an
// ignition without a full gauge is ignored. The Clock Break tests share a fixture whose handler
// records the phases as they begin; with it connected, a test either ends the phases itself, in
// the order in which they come, or lets them run out.
void Ignite(RulesBattle& battle) {
    battle.gear.SetGearGaugeMax();
    battle.gear.IgnitionBulletMode();
}

TEST(Gear, ChargeFillsTheGaugeInTwentySecondsAndAccelInAHundred) {
    for (const auto [mode, gauge] :
         {std::pair{GearMode::Charge, 10000}, {GearMode::Accel, 2000}, {GearMode::Shield, 0}}) {
        RulesBattle battle({});
        battle.gear.ChangeMode(mode);
        // The two runs straddle the moment when Charge is full: 10000 in 20 seconds is 500 a
        // second, so a little is lacking at 19.9 and nothing at 20.05. Accel, a fifth as fast, has
        // 2000 by then, and Shield gains nothing.
        battle.Run(19.9f);
        EXPECT_FALSE(battle.gear.IsBulletTimeReady());
        battle.Run(0.15f);
        EXPECT_EQ(battle.gear.GearGauge(), gauge);
        EXPECT_EQ(battle.gear.IsBulletTimeReady(), mode == GearMode::Charge);
    }
}

TEST(Gear, FlicksChooseTheModeUnlessSomethingElseHoldsIt) {
    // A flick goes by its longer axis: (-9, 5) points along negative x and chooses Accel, (5, -9)
    // along negative y and chooses Charge. The last four cases prepare something that outranks the
    // flick: a pause, auto play with its own choice of mode, or Bullet Time.
    const struct {
        Vec2 way;
        std::function<void(RulesBattle&)> prepare;
        GearMode expected;
    } cases[] = {
        {{-9, 5}, [](auto&) {}, GearMode::Accel},
        {{5, -9}, [](auto&) {}, GearMode::Charge},
        {{5, 9}, [](auto&) {}, GearMode::Shield},
        {{-9, -9}, [](auto&) {}, GearMode::Shield},
        {{-9, 0}, [](auto& battle) { battle.run.Pause(); }, GearMode::Shield},
        {{-9, 0}, [](auto& battle) { battle.run.SetAutoSetting({1}), battle.run.SetAuto(true); }, GearMode::Charge},
        {{-9, 0}, [](auto& battle) { battle.run.SetAutoSetting({3}), battle.run.SetAuto(true); }, GearMode::Accel},
        {{-9, 0}, Ignite, GearMode::BulletTime},
    };
    for (const auto& each : cases) {
        RulesBattle battle({});
        // Shield is the mode before each flick, so an ignored flick, such as the one during the
        // pause, leaves Shield behind.
        battle.gear.ChangeMode(GearMode::Shield);
        each.prepare(battle);
        battle.gear.OnFlick(each.way);
        // The pointer difference is the index of the case.
        EXPECT_EQ(battle.gear.GetMode(), each.expected) << &each - cases;
    }
}

TEST(Gear, TheGuardiansAbilityFollowsTheModeAndOutlastsBulletTime) {
    // The ability lists go by mode. The starting mode uses the second, which raises the plain 200
    // by half to 300; Shield uses the empty third; Accel uses the first, 200 + 7 = 207. Bullet
    // Time keeps the list of the mode before it: if the fourth took over, its 999 would show.
    RulesBattle battle(
        {.heroes = {{Fire}}, .guardian = TestGuardian{.abilities = {{{{315, 7}}, {{300, 50}}, {}, {{315, 999}}}}}});
    const auto damage = [&] { return BattleRule::GetDamage(1, battle.Unit(0), battle.Enemy(), 1); };
    EXPECT_EQ(damage(), 300);
    battle.gear.ChangeMode(GearMode::Shield);
    EXPECT_EQ(damage(), 200);
    battle.gear.ChangeMode(GearMode::Accel);
    Ignite(battle);
    EXPECT_EQ(damage(), 207);
}

TEST(BulletTime, LastsSevenSecondsOfFightingAndAllButStopsTheEnemiesAndTheClock) {
    RulesBattle battle(
        {.heroes = {{.specials = {{GearMode::BulletTime, {{{}}}}}}, {.rarity = 2}}, .invincibleTime = 5000});
    int total = 0;
    battle.view.BulletDamageAdded.Connect(&battle, [&](int damage) { total += damage; });
    // The gauge is not full yet, so this ignition does nothing, and GetUseBulletTimeNum at the end
    // does not count it either.
    battle.gear.IgnitionBulletMode();
    EXPECT_FALSE(battle.gear.GetBulletTime());

    battle.gear.ChangeMode(GearMode::Accel);
    Ignite(battle);
    for (const int id : {0, 1, 2}) battle.Act(id);
    EXPECT_EQ(battle.Unit(0).motion.Name(), "special3");
    EXPECT_TRUE(battle.actions.IsWaitingForInput(1));
    battle.Run(3.5f);
    EXPECT_NEAR(battle.gear.GearGauge(), 5000, 1);
    EXPECT_EQ(total, 400);
    EXPECT_FALSE(battle.Enemy().IsSignVisible());

    // Paused time must not count: 3.5 + 3.45 = 6.95 seconds of fighting leave Bullet Time on
    // although 10 paused ones lie between, and the last 0.1 carries it past 7.
    battle.run.Pause();
    battle.Run(10);
    battle.run.PauseRelease();
    battle.Run(3.45f);
    EXPECT_TRUE(battle.gear.GetBulletTime());
    // The enemy's motion has advanced by a hundredth of the time, 6.95 / 100 = 0.07, and the
    // invincible time by a sixtieth, 6.95 / 60 = 0.116, which the tolerance accepts as 7 / 60.
    EXPECT_NEAR(battle.Enemy().motion.Time(), 0.07, 0.001);
    EXPECT_NEAR(battle.limitTime.InvincibleTime(), 5 - 7 / 60.0, 0.002);
    battle.Run(0.1f);
    EXPECT_EQ(battle.gear.GetMode(), GearMode::Accel);
    EXPECT_TRUE(battle.Enemy().IsSignVisible());
    EXPECT_EQ(battle.gear.GetUseBulletTimeNum(), 1);
}

TEST(BulletTime, ShowsHitsOnEnemiesWhoAreBeatenAlready) {
    for (const bool isBulletTime : {false, true}) {
        RulesBattle battle({});
        if (isBulletTime) Ignite(battle);
        // Once the enemy party counts as beaten, a hit is normally reported as LateDamage; in
        // Bullet Time it stays ordinary Damage.
        battle.pvpEnemyParty.isAbrogation = true;
        battle.Attack(0);
        ASSERT_FALSE(battle.hits.empty());
        EXPECT_EQ(battle.hits.front().kind, isBulletTime ? BattleHit::Kind::Damage : BattleHit::Kind::LateDamage);
    }
}

TEST(BulletTime, AutoPlaySwitchedOnMeanwhileChoosesOnlyTheModeThatFollows) {
    RulesBattle battle({});
    Ignite(battle);
    // Auto play does not cut Bullet Time short. Its choice is taken up when the seven seconds are
    // over, in place of the mode from before the ignition.
    battle.run.SetAuto(true);
    EXPECT_EQ(battle.gear.GetMode(), GearMode::BulletTime);
    battle.Run(7.1f);
    EXPECT_EQ(battle.gear.GetMode(), GearMode::Accel);
}

TEST(LimitTime, RunsOutOnceAndIsRoundedUpToHundredths) {
    RulesBattle battle({.invincibleTime = 1234});
    // A begun hundredth counts as a whole one, so 1234 milliseconds become 1.24, while the exact
    // 1230 must not be pushed up to 1.24 by rounding errors.
    EXPECT_FLOAT_EQ(battle.limitTime.InvincibleTime(), 1.24f);
    EXPECT_FLOAT_EQ(LimitTime::ToSeconds(1230), 1.23f);
    int ends = 0;
    battle.view.InvincibleTimeEnded.Connect(&battle, [&] { ++ends; });
    battle.Run(1.2f);
    EXPECT_EQ(ends, 0);
    battle.Run(2);
    EXPECT_EQ(ends, 1);

    // The limit counts from the given start: 200 - 75 = 125 remain, and 20 - 75 stops at 0 instead
    // of going negative.
    battle.limitTime.SetMultiLimitTime(200, AppTime::GetNowTime() - 75);
    EXPECT_EQ(battle.limitTime.MultiLimitTime(), 125);
    battle.limitTime.SetMultiLimitTime(20, AppTime::GetNowTime() - 75);
    EXPECT_EQ(battle.limitTime.MultiLimitTime(), 0);
}

// Members 0 to 2 are the heroes, 3 is the support, and 4 and 5 are the enemies; the tests use
// these ids bare. battle has to be declared before daemon, which refers into it.
class ClockBreak : public testing::Test {
protected:
    ClockBreak() {
        battle.view.ClockBreakPhaseBegan.Connect(&battle, [this](Phase phase) { phases.push_back(phase); });
        battle.guardianGauge.SetExp(3000);
    }

    // Ends the phase that the battle is in and steps once so that the next can begin. If the
    // status is another one, the ASSERT leaves only this function, and the test itself goes on.
    void End(Phase phase) {
        ASSERT_EQ(daemon.Status(), phase);
        daemon.EndPhase(phase);
        battle.Step();
    }
    // From a closed input to the damage.
    void ShowTheRest() {
        End(Phase::InputEndEffect);
        // Wait is not ended by hand: it passes by itself while the battle runs on.
        battle.Run(2);
        End(Phase::Action);
        battle.Step();
    }
    std::vector<int> Order() const {
        std::vector<int> ids;
        for (const UnitBase* member : daemon.SelectedMembers()) ids.push_back(member->MemberId());
        return ids;
    }

    RulesBattle battle{{.heroes = {{.element = Fire, .attack = 400},
                                   {.element = Water, .attack = 400},
                                   {.element = Wind, .attack = 400}},
                        .supports = {{.attack = 0, .support = {{}}, .cooldown = 0}},
                        .enemies = {{Fire}, {Water}},
                        .invincibleTime = 9000}};
    ClockBreakDaemon& daemon = battle.clockBreak;
    std::vector<Phase> phases;
};

TEST_F(ClockBreak, ThePlayerChoosesTheOrderWhileTheBattleStandsStill) {
    battle.run.ClockBreak();
    EXPECT_EQ(battle.guardianGauge.CurrentExp(), 0);
    EXPECT_FALSE(battle.run.CanPause());
    // Too early: choices count only in the Input phase, so this one is lost.
    daemon.SelectMember(0);
    End(Phase::StartEffect);
    // 0 joins, 2 follows, 4 is an enemy and is ignored, the second 0 takes member 0 out again and
    // the third puts it at the end, which leaves 2, 0.
    for (const int id : {0, 2, 4, 0, 0}) daemon.SelectMember(id);
    EXPECT_THAT(Order(), ElementsAre(2, 0));
    battle.Run(5);
    // Closing the input appends whoever was not chosen, here member 1. The element is that of the
    // first in the order, member 2 with Wind.
    End(Phase::Input);
    EXPECT_THAT(Order(), ElementsAre(2, 0, 1));
    EXPECT_EQ(daemon.CombinationCount(1), 2);
    EXPECT_EQ(daemon.Level(), 3);
    EXPECT_EQ(daemon.Element(), Wind);
    // Neither the clock nor the gear has moved during the five seconds of input.
    EXPECT_EQ(battle.limitTime.InvincibleTime(), 9);
    EXPECT_EQ(battle.gear.GearGauge(), 0);

    ShowTheRest();
    EXPECT_THAT(battle.TakeValues(), ElementsAre(450, 1350));
    EXPECT_THAT(phases, ElementsAre(Phase::StartEffect, Phase::Input, Phase::InputEndEffect, Phase::Wait, Phase::Action,
                                    Phase::Finish, Phase::None));
    EXPECT_EQ(battle.party.observation.totalDamage, 1800);
    EXPECT_TRUE(battle.units.IsPlayerStay());
    battle.Run(1);
    EXPECT_LT(battle.limitTime.InvincibleTime(), 8);
}

TEST_F(ClockBreak, EveryoneWhoWasInMidActionFinishesItEvenAfterAPause) {
    battle.gear.ChangeMode(GearMode::Shield);
    battle.Act(0);
    battle.actions.OnOperationSupport(3);
    battle.Step();
    battle.run.ClockBreak();
    // The release ends the pause alone. The Clock Break still holds the battle, so two more
    // seconds bring no hit from the hero and the support caught in mid action.
    battle.run.Pause();
    battle.run.PauseRelease();
    battle.Run(2);
    EXPECT_TRUE(battle.hits.empty());

    // Under auto play nobody has to end Input: one step later the heroes stand in their own order
    // and the phase is closed.
    battle.run.SetAuto(true);
    End(Phase::StartEffect);
    battle.Step();
    EXPECT_THAT(Order(), ElementsAre(0, 1, 2));
    ShowTheRest();
    battle.Run(2);
    // Two hits of the Clock Break, one on each enemy, and one each from the hero and the support
    // that it interrupted.
    EXPECT_EQ(battle.hits.size(), 4u);
    EXPECT_EQ(battle.actions.CurrentSupport(), nullptr);
    EXPECT_EQ(battle.actions.GetOrder(0)->Status(), ActionOrder::ActionStatus::ActionWait);
}

TEST(ClockBreakInMidAction, LetsTheRestOfASpecialAttackLandAndNothingTwice) {
    const TestRow buff{.side = 3, .damage = false, .buffs = {{101, 10}}};
    // Before, between and after its three strikes, of which each gives the buff.
    for (const auto [when, buffs] : {std::pair{0.1f, 1}, {0.4f, 1}, {0.6f, 2}, {0.8f, 3}}) {
        RulesBattle battle({.heroes = {{.specials = {{GearMode::Accel, {{{}, buff}}}}}}});
        battle.gear.ChangeMode(GearMode::Accel);
        battle.Act(0);
        battle.Run(when);
        battle.guardianGauge.SetExp(battle.guardianGauge.Max());
        // A break before the first strike lets everything land in one go, with one buff. After
        // one, two or three strikes only the missing damage is added, so the buffs stay at those
        // already given and the damage is 200 in each case.
        battle.run.ClockBreak();
        battle.Run(3);
        EXPECT_EQ(battle.Unit(0).observation.totalDamage, 200) << when;
        // Hits that give a buff carry the value 0, so counting zeros counts the buffs.
        EXPECT_EQ(std::ranges::count(battle.hits, 0, &RulesBattle::Hit::value), buffs) << when;
    }
}

TEST_F(ClockBreak, AShowThatNeverEndsDoesNotHoldTheBattleForEver) {
    battle.run.ClockBreak();
    // Nobody calls EndPhase here. StartEffect, Input, InputEndEffect and Action, which the other
    // tests end by hand, have to give up after longestPhase each; the extra second covers the
    // rest.
    battle.Run(4 * ClockBreakDaemon::longestPhase + 1);
    EXPECT_EQ(battle.hits.size(), 2u);
}

TEST(AutoClockBreak, StartsAgainstBossesOrWhenTheSettingSaysSoIfAGuardianIsThere) {
    // With setting 0 only stage type 3 starts a Clock Break; setting 1 brings one in type 1 too;
    // without a guardian there is none even when both speak for it.
    const struct {
        int stageType, setting;
        std::optional<TestGuardian> guardian;
        int count;
    } cases[]{{1, 0, TestGuardian{}, 0}, {3, 0, TestGuardian{}, 1}, {1, 1, TestGuardian{}, 1}, {3, 1, {}, 0}};
    for (const auto& each : cases) {
        RulesBattle battle({.guardian = each.guardian, .amend = [&](api::BattleStage& stage) {
                                stage.stage_type = each.stageType;
                                // The gauge starts full, so that only the table decides whether a
                                // Clock Break comes.
                                stage.guardian_gauge.num = stage.guardian_gauge.max;
                            }});
        battle.run.SetAutoSetting({.clockBreakTargetType = each.setting});
        battle.run.SetAuto(true);
        battle.Run(1);
        EXPECT_EQ(battle.party.observation.clockBreakCount, each.count);
        EXPECT_EQ(std::ssize(battle.hits), each.count);
    }
}

} // namespace
} // namespace orvane::test
