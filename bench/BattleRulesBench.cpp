// A whole boss battle by the rules alone: a full party on auto play against a boss and its escort.

#include "bench/Target.h"
#include "engine/base/Random.h"
#include "tests/support/RulesBattle.h"
#include "tests/support/TestWorld.h"

namespace orvane::bench {
namespace {

using namespace test;

BattlePlan BossBattle() {
    const TestSpecial sweep{{{.type = 2, .buffs = {{520, 15}}, .weights = "[1,1,2]"}}, "special1"};
    const TestFighter hero{.element = BattleElement::Fire,
                           .attack = 400,
                           .skill = {{101, 10}, {103, 10}, {305, 10}},
                           .leaderSkill = {{111, 10}},
                           .specials = {{GearMode::Accel, sweep}, {GearMode::BulletTime, sweep}},
                           .support = sweep.rows};
    const TestFighter escort{.hp = 60'000, .enemySpecial = sweep};
    const std::vector<TestBuff> ability{{300, 10}, {301, 10}, {302, 10}, {303, 10}, {304, 10}};
    return {.heroes = {hero, hero, hero},
            .supports = {hero, hero, hero},
            .helper = hero,
            .guardian = TestGuardian{1000, {ability, ability, ability}},
            .enemies = {{.hp = 350'000, .enemySpecial = sweep, .actionsATurn = 2}, escort, escort},
            .invincibleTime = 77'770,
            .isQuiet = false,
            .areDrawsFixed = false,
            .amend = [](api::BattleStage& stage) { stage.stage_type = 3; }};
}

// With the set-up, and with every support action, Bullet Time and Clock Break as soon as it is there.
void WholeBattleByTheRules(benchmark::State& state) {
    const BattlePlan plan = BossBattle();
    int frames = 0;
    for (auto _ : state) {
        state.PauseTiming();
        RestartWorld();
        Random::Seed(1);
        state.ResumeTiming();
        RulesBattle battle(plan);
        battle.run.SetAuto(true);
        for (frames = 0; !battle.run.Result(); ++frames) {
            battle.actions.OnOperationSupport(3 + frames % 4);
            battle.gear.IgnitionBulletMode();
            battle.Step();
        }
        if (battle.run.Result()->endState != BattleResult::EndState::Win) state.SkipWithError("the battle was lost");
    }
    state.counters["frames"] = frames;
    TargetMilliseconds(state, 50);
}
BENCHMARK(WholeBattleByTheRules)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace orvane::bench
