/*
 * Times the frames of battles, both on a bare test field and in the quest's own scene. One set of
 * functions plays a fight and returns the seconds of its frames; the Clock Break is drawn, the
 * boss fights are only stepped. The benchmarks hand such a function to Steadiest, reduce the
 * frames it returns to a mean or a maximum, and report that as manual time, so the set-up of a
 * fight is not counted.
 */
#include "bench/Steadiest.h"
#include "bench/Steps.h"
#include "bench/Target.h"
#include "tests/support/Battles.h"
#include "tests/support/FieldBattle.h"

#include <numeric>

namespace orvane::bench {
namespace {

using test::FieldBattle;
using enum FieldBattle::HeroId;
using enum FieldBattle::EnemyId;

// Each beats the element of the one before, which makes a Clock Break of the third level.
const std::vector<int> party{garo, tika, mina};

// Steps without drawing, so it shows the cost of the rules and the scene alone.
double TimeStep() {
    return SecondsOf([] { World::Current().Step(); });
}

// From the tap on the guardian to the damage, four seconds into a battle.
Frames DrawClockBreak(BattleContainer& battle) {
    RenderTarget target(1);
    Batch batch;
    // 120 frames, four seconds at thirty a second. They are drawn like the later ones but not
    // timed.
    for (int frame = 0; frame < 4 * 30; ++frame) StepAndDraw(batch, target);

    // The gauge is filled by hand, so the Clock Break does not depend on what the party has earned
    // by then.
    battle.guardianGauge.SetExp(battle.guardianGauge.Max());
    battle.run.ClockBreak();
    battle.run.SetAuto(true);
    Frames frames;
    while (battle.clockBreak.IsClockBreak()) frames.push_back(SecondsOf([&] { StepAndDraw(batch, target); }));
    // A lower level would be another show to measure. There is no benchmark state here to report
    // to, hence the exception.
    if (battle.clockBreak.Level() != 3) throw std::logic_error("the Clock Break was not of the third level");
    return frames;
}

Frames DrawnClockBreak() {
    FieldBattle fight({.heroes = party});
    return DrawClockBreak(fight.Battle());
}

// The same in the quest's scene, under the whole HUD and the signs of the invincible time.
Frames DrawnClockBreakInTheScene() {
    test::Journey journey(test::Start{});
    // The order of the party decides the level that DrawClockBreak checks, so the first two change
    // places before the battle is entered.
    test::EnterBattle(journey, {.isBoss = true, .amend = [](api::BattleStage& stage) {
                                    auto& members = stage.player_party.main_character_list;
                                    std::swap(members[0], members[1]);
                                }});
    test::BeginBattle();
    return DrawClockBreak(test::PresentBattle());
}

// The first quest's boss on auto play, from the first turn to its fall.
Frames SteppedBossInTheScene() {
    test::Journey journey(test::Start{});
    test::EnterBattle(journey, {.isBoss = true});
    test::BeginBattle();
    test::PresentBattle().run.SetAuto(true);
    // Grows until the battle is over, so the number of frames depends on how the fight goes.
    Frames frames;
    while (test::PresentBattle().run.IsRun()) frames.push_back(TimeStep());
    return frames;
}

// Half a minute in Accel, with a Bullet Time and a Clock Break in it.
Frames SteppedBossBattle() {
    FieldBattle fight({.heroes = party, .enemies = {owl, snail, mantis}, .isQuiet = false});
    BattleContainer& battle = fight.Battle();
    battle.run.SetAuto(true);
    Frames frames;
    // 900 frames. Each gauge is filled ten frames before its use, and these calls stand outside
    // the timed step.
    for (int frame = 0; frame < 30 * 30; ++frame) {
        if (frame == 200) battle.gear.SetGearGaugeMax();
        if (frame == 210) battle.gear.IgnitionBulletMode();
        if (frame == 500) battle.guardianGauge.SetExp(battle.guardianGauge.Max());
        if (frame == 510) battle.run.ClockBreak();
        frames.push_back(TimeStep());
    }
    return frames;
}

void DrawClockBreakOnAverage(benchmark::State& state) {
    const Frames frames = Steadiest(DrawnClockBreak);
    for (auto _ : state) state.SetIterationTime(std::reduce(frames.begin(), frames.end()) / frames.size());
    TargetMilliseconds(state, 16);
}
// One iteration is enough, since the frames are gathered before the loop and more would report the
// same number. Each repetition plays the fight anew.
BENCHMARK(DrawClockBreakOnAverage)->UseManualTime()->Iterations(1)->Repetitions(2);

void DrawClockBreakAtItsPeak(benchmark::State& state) {
    // Steadiest runs inside the loop here, so each further iteration would play the fights again.
    for (auto _ : state) state.SetIterationTime(std::ranges::max(Steadiest(DrawnClockBreak)));
    TargetMilliseconds(state, 33);
}
BENCHMARK(DrawClockBreakAtItsPeak)->UseManualTime()->Iterations(1)->Repetitions(2);

void BusiestStepOnTheField(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(std::ranges::max(Steadiest(SteppedBossBattle)));
    TargetMilliseconds(state, 0.5);
}
BENCHMARK(BusiestStepOnTheField)->UseManualTime()->Iterations(1);

void DrawClockBreakInTheScene(benchmark::State& state) {
    // Kept in a variable, so that the mean and the peak come from the same frames.
    const Frames frames = Steadiest(DrawnClockBreakInTheScene);
    for (auto _ : state) state.SetIterationTime(std::reduce(frames.begin(), frames.end()) / frames.size());
    state.counters["peak_ms"] = std::ranges::max(frames) * 1000;
    TargetMilliseconds(state, 16);
}
BENCHMARK(DrawClockBreakInTheScene)->UseManualTime()->Iterations(1)->Repetitions(2);

void BusiestStepInTheScene(benchmark::State& state) {
    const Frames frames = Steadiest(SteppedBossInTheScene);
    for (auto _ : state) state.SetIterationTime(std::ranges::max(frames));
    // The sum of the timed steps, without what passes between them.
    state.counters["whole_battle_ms"] = std::reduce(frames.begin(), frames.end()) * 1000;
    TargetMilliseconds(state, 0.5);
}
BENCHMARK(BusiestStepInTheScene)->UseManualTime()->Iterations(1);

} // namespace
} // namespace orvane::bench
