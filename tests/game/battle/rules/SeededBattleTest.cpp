// Random parties fight random enemies while a random player meddles. For more than the quick share:
//
//     ORVANE_BATTLES=5000 build/release/orvane_tests --gtest_filter='SeededBattles.*'

#include "engine/base/Random.h"
#include "engine/data/Json.h"
#include "game/battle/rules/BattleReport.h"
#include "game/battle/rules/units/BattleEnhancer.h"
#include "tests/support/RulesBattle.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

// Fights whole battles between random fighters, one for each seed, and watches that values keep
// their bounds, that no fighter stops acting and that the battle comes to an end. AnyPlan builds a
// battle from the smaller generators; Fight steps it frame by frame, with Meddle's random input
// before an update and FaultOf's check after it, and returns the outcome as text. What is drawn
// here comes from the generator that Fight seeds, so the same seed must give the same text, and a
// draw added, removed or moved gives the seeds other battles.
constexpr int quickShare = 100;
// 54000 frames, half an hour at 30 frames a second.
constexpr int longestBattle = 30 * 60 * 30; // Frames.
// 40 seconds. Frames in which the gear stands still and those of Bullet Time do not count.
constexpr int longestIdleness = 30 * 40;    // Frames of fighting in which a fighter takes no turn.

// Both ends are included; Range leaves its upper bound out, hence the + 1.
int Between(int least, int most) {
    return Random::Range(least, most + 1);
}

bool OneIn(int chances) {
    return Random::Range(0, chances) == 0;
}

// Needs at least one choice, since the drawn index is used as it is.
template <class T> T AnyOf(std::initializer_list<T> choices) {
    return choices.begin()[Random::Range(0, static_cast<int>(choices.size()))];
}

// The length is drawn first, and then make runs once for each element. The element type must be
// default-constructible, because the vector is made at full length and then overwritten.
auto Several(int least, int most, auto make) {
    std::vector<decltype(make())> list(Between(least, most));
    std::ranges::generate(list, make);
    return list;
}

std::vector<TestBuff> AnyBuffs() {
    return Several(0, 2, [] {
        return TestBuff{AnyOf({100, 101, 102, 113, 201, 300, 305, 308, 309, 312, 319, 400, 500, 520, 560, 620}),
                        Between(1, 30)};
    });
}

// Heals stay below what a normal attack deals, or two healers would fight for ever.
TestRow AnyRow() {
    // A friendly row stays on its own side, deals no damage and may heal; the others go to side 2
    // and deal damage. Draws in a braced list are made from left to right, which the language does
    // not promise for function arguments, so the order of the members is part of what a seed
    // means.
    const bool isFriendly = OneIn(3);
    return {.side = isFriendly ? AnyOf({0, 1, 3}) : 2,
            .type = Between(0, 2),
            .targetAttribute = OneIn(8) ? 1 : 0,
            .damage = !isFriendly,
            .accuracy = Between(-1, 2),
            .criticalRate = Between(0, 200),
            .criticalValue = Between(0, 300),
            .cureType = isFriendly ? Between(0, 1) : 0,
            .cureValue = Between(0, 10),
            .buffs = AnyBuffs(),
            .deleteBuffs = Between(0, 2),
            .deleteDebuffs = Between(0, 2),
            .hate = Between(-20, 80),
            .weights = AnyOf({"", "[1]", "[3,1]", "[1,0,2,5]"})};
}

TestSpecial AnySpecial() {
    return {Several(1, 3, AnyRow), AnyOf({"", "special1", "special2", "attack"}), Between(0, 40), 500};
}

TestFighter AnyFighter() {
    // The same generator serves heroes, supports, the helper and enemies, so it fills in the
    // members for all these roles.
    TestFighter fighter{.element = static_cast<BattleElement>(Between(0, 6)),
                        .hp = Between(1, 9000),
                        .attack = Between(150, 900),
                        .defense = Between(50, 300),
                        .speed = Between(0, 150),
                        .rarity = Between(1, 5),
                        .skill = AnyBuffs(),
                        .leaderSkill = AnyBuffs(),
                        .leaderTarget = Between(1, 4),
                        .support = Several(0, 2, AnyRow),
                        .cooldown = Between(0, 5),
                        .actionsATurn = Between(0, 3)};
    // Each of these special attacks is missing in a quarter of the cases, so that turns which must
    // do without one occur too.
    for (const GearMode mode : {GearMode::Accel, GearMode::Charge, GearMode::BulletTime})
        if (!OneIn(4)) fighter.specials[mode] = AnySpecial();
    if (OneIn(2)) fighter.enemySpecial = AnySpecial();
    return fighter;
}

std::optional<TestGuardian> AnyGuardian() {
    if (OneIn(3)) return std::nullopt;
    return TestGuardian{Between(0, 1500), {AnyBuffs(), AnyBuffs(), AnyBuffs(), AnyBuffs()}};
}

BattlePlan AnyPlan() {
    // The fighters take their turns by themselves, as isQuiet is off. The invincible time ends at
    // 20000 milliseconds, which is the bound of 20 seconds in FaultOf; the two must change
    // together.
    return {.heroes = Several(1, 3, AnyFighter),
            .supports = Several(0, 3, AnyFighter),
            .helper = OneIn(2) ? std::optional(AnyFighter()) : std::nullopt,
            .guardian = AnyGuardian(),
            .enemies = Several(1, 3, AnyFighter),
            .isPvP = OneIn(4),
            .enemyGuardian = AnyGuardian(),
            .partyHp = Between(1, 9000),
            .invincibleTime = OneIn(2) ? Between(0, 20000) : 0,
            .isQuiet = false,
            .areDrawsFixed = false,
            .amend = [](api::BattleStage& stage) {
                // Type 3 is the one in which auto play starts a Clock Break without being told to
                // by the setting.
                stage.stage_type = AnyOf({1, 3});
                stage.gear_gauge.num = Between(0, 10000);
                stage.guardian_gauge.num = Between(0, 3000);
            }};
}

// Does something in about every fifth frame, whether or not it makes sense then.
void Meddle(RulesBattle& battle) {
    // Drawn in each frame, even when no case uses it. A plan has at most ten fighters, with ids up
    // to 9, so -1 and 10 belong to nobody.
    const int anybody = Between(-1, 10);
    // Ranges in case labels are an extension of GCC and Clang. Releases are five times as likely
    // as pauses, so a pause lasts about 20 frames on average.
    switch (Between(0, 99)) {
    case 0 ... 7: return battle.clockBreak.SelectMember(Between(-1, 3));
    case 8: return battle.gear.OnFlick({Random::Range(-1.f, 1.f), Random::Range(-1.f, 1.f)});
    case 9 ... 10: return battle.actions.OnOperationSupport(anybody);
    case 11: return battle.units.TargetSet(anybody);
    case 12: return battle.gear.IgnitionBulletMode();
    case 13: return battle.run.ClockBreak();
    case 14: return battle.run.Pause();
    case 15 ... 19: return battle.run.PauseRelease();
    // Any of the seven phases, so calls for a phase that is not on are tried as well.
    case 20 ... 24: return battle.clockBreak.EndPhase(static_cast<ClockBreakStatus>(Between(0, 6)));
    case 25: return battle.run.Win();
    case 26:
        if (OneIn(8)) battle.run.SetAuto(OneIn(2));
        if (OneIn(8)) battle.run.SetAutoSetting({Between(0, 3), Between(0, 2), Between(0, 1)});
        if (OneIn(20)) BattleEnhancer(battle).AddStageItemBuff(EnhanceParameter::ParameterType::SpeedRatio);
        // An escape ends the battle, so it is rare: one chance in 100 * 80 = 8000 frames.
        if (OneIn(80) && battle.run.CanPause()) battle.run.StartEscape();
    }
}

// Empty while all is well.
std::string FaultOf(const RulesBattle& battle) {
    // A NaN compares false and is therefore reported too.
    const auto isWithin = [](auto value, auto most) { return value >= 0 && value <= most; };
    for (const BattleParty* party : {&battle.party, &battle.pvpEnemyParty})
        if (!isWithin(party->TotalHp(), party->MaxTotalHp()) || !isWithin(party->NowShield(), party->MaxShield()))
            return "a party's HP or shield";
    for (const EnemyUnit* enemy : battle.units.GetEnemyParty())
        if (!isWithin(enemy->status.nowHp, std::max(enemy->status.parameter.hp, enemy->status.characterHp)))
            return "an enemy's HP";
    if (!isWithin(battle.gear.GaugeRatio(), 1) || !isWithin(battle.guardianGauge.Ratio(), 1)) return "a gauge";
    if (!isWithin(battle.limitTime.InvincibleTime(), 20)) return "the invincible time";
    if (battle.run.IsRun() && (battle.gear.GetMode() == GearMode::BulletTime) != battle.gear.GetBulletTime())
        return "the mode";
    // The gear must run exactly when there is neither a pause nor a Clock Break, so equal sides
    // are the fault: a pause with the gear still running gives true == true.
    if (battle.run.IsRun() && battle.gear.IsRun() == (battle.run.IsPause() || battle.clockBreak.IsClockBreak()))
        return "the gear's pause";
    return "";
}

using Tally = std::map<std::string, long>;

// Gives all that the battle came to, as a text.
std::string Fight(int seed, Tally& tally) {
    // The world is restarted and the generator seeded before AnyPlan draws; otherwise traces of
    // the previous fight could keep a repeated seed from giving the same battle.
    RestartWorld();
    Random::Seed(seed);
    RulesBattle battle(AnyPlan());
    // The handler is empty, but having one matters: a phase that is listened to waits for
    // EndPhase, which here comes from Meddle, or runs out. Half of the battles go each way.
    if (OneIn(2)) battle.view.ClockBreakPhaseBegan.Connect(&battle, [](auto) {});
    if (OneIn(2)) battle.view.EnemiesFell.Connect(&battle, [] {});
    std::map<int, int> idleFrames;
    battle.view.Spoke.Connect(&battle, [&](const UnitBase& unit, VoiceSituation situation) {
        // These two voices serve as the sign that the fighter has taken its turn.
        if (situation == VoiceSituation::NormalAttack || situation == VoiceSituation::Special)
            idleFrames[unit.MemberId()] = 0;
    });

    int continues = Between(0, 3);
    for (int frame = 0; frame < longestBattle; ++frame) {
        Meddle(battle);
        battle.Update(OneIn(200) ? 0.35f : RulesBattle::frame);
        std::string fault = FaultOf(battle);
        // The increment comes last in the condition, so a frame counts only while the gear runs
        // outside Bullet Time and GetUnit still finds the fighter, which it no longer does for a
        // fallen enemy.
        for (const auto& unit : battle.units.All())
            if (battle.gear.IsRun() && !battle.gear.GetBulletTime() && battle.units.GetUnit(unit->MemberId()) &&
                ++idleFrames[unit->MemberId()] > longestIdleness)
                fault = "a fighter who acts no more";
        if (!fault.empty()) {
            ADD_FAILURE() << "seed " << seed << ", frame " << frame << ": " << fault;
            return fault;
        }

        // After the result the battle goes on for about 20 frames, meddling included, so that late
        // input is tried on a finished battle too.
        if (!battle.run.Result() || !OneIn(20)) continue;
        // The names must stand in the order of EndState's values.
        ++tally[std::array{"wins", "defeats", "escapes"}[static_cast<int>(battle.run.Result()->endState)]];
        // Only a defeat reaches the decrement. With continues at 2, the first two defeats go on
        // and the third ends the fight.
        if (battle.run.Result()->endState != BattleResult::EndState::Lose || continues-- == 0) {
            tally["frames"] += frame;
            tally["Clock Breaks"] += battle.party.observation.clockBreakCount;
            tally["Bullet Times"] += battle.gear.GetUseBulletTimeNum();
            return fmt::format("{} frames, {} hits, {}", frame, battle.hits.size(), ToJson(BattleReport::End(battle)));
        }
        ++tally["continues"];
        battle.run.Continue({.invincible_time = Between(0, 5000), .gear_gauge = {10000, 10000}});
        battle.run.PauseRelease();
        battle.run.Start();
        // Idle counts from before the defeat must not carry over.
        idleFrames.clear();
    }
    ADD_FAILURE() << "seed " << seed << " does not end";
    return "";
}

TEST(SeededBattles, AllEndWithinBoundsAndRepeatThemselves) {
    const char* const wanted = std::getenv("ORVANE_BATTLES");
    std::string last;
    Tally tally;
    // If the variable is not a number, atoi gives 0, no battle is fought and the tally checks
    // below fail.
    for (int seed = 1; seed <= (wanted ? std::atoi(wanted) : quickShare); ++seed) {
        const std::string outcome = Fight(seed, tally);
        // Every fourth seed is fought twice, which makes 125 fights of the quick share; the tally
        // includes the repeats.
        if (seed % 4 == 0) EXPECT_EQ(Fight(seed, tally), outcome) << "seed " << seed;
        // Neighbouring seeds must not give the same battle. exchange hands back the outcome before
        // this one and stores the new one.
        EXPECT_NE(std::exchange(last, outcome), outcome);
    }
    // Shows that random play reaches each of these at least once; a key that was never counted is
    // created as 0 and fails.
    for (const char* const kind : {"wins", "defeats", "escapes", "continues", "Clock Breaks", "Bullet Times"})
        EXPECT_GT(tally[kind], 0) << kind;
    if (wanted) std::cout << testing::PrintToString(tally) << '\n';
}

} // namespace
} // namespace orvane::test
