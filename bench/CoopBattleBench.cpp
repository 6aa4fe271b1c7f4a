// The master's frames in a full room: eight real clients on auto play, who all send a stamp every few seconds.

#include "bench/Steadiest.h"
#include "bench/Target.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/data/coop/RelayManager.h"
#include "tests/support/CoopBattles.h"
#include "tests/support/ProcessorTime.h"

#include <algorithm>
#include <numeric>

namespace orvane::bench {
namespace {

using namespace test;

constexpr int members = 8;

// Of the world in which it runs, from the hook before its step to the end of the frame. Neither the other clients nor
// the service are counted, nor what the tests wait for between two steps.
struct Stopwatch : Owner {
    Routine Watch() {
        for (;;) {
            co_await EndOfFrame();
            frames.push_back(ProcessorTime() - start);
        }
    }

    double start = 0;
    StepHook hook{[this](double) { start = ProcessorTime(); }};
    Frames frames;
};

Frames FullRoom() {
    Journey journey(Start{});
    BeginCoopBattle(journey, members);
    OnEachClient(journey, members, [] { PresentBattle().run.SetAuto(true); });

    Stopwatch watch;
    watch.Start(watch.Watch());
    for (int round = 0; round < 8 && PresentBattle().run.IsRun(); ++round) {
        OnEachClient(journey, members, [] { RelayManager::SendStampBattle(3); });
        StepSeconds(3);
    }
    return std::move(watch.frames);
}

void BusiestStepInAFullRoom(benchmark::State& state) {
    const Frames frames = Steadiest(FullRoom);
    for (auto _ : state) state.SetIterationTime(std::ranges::max(frames));
    state.counters["mean_ms"] = std::reduce(frames.begin(), frames.end()) / static_cast<double>(frames.size()) * 1000;
    TargetMilliseconds(state, 0.5);
}
BENCHMARK(BusiestStepInAFullRoom)->UseManualTime()->Iterations(1);

} // namespace
} // namespace orvane::bench
