// The way into the game on a device that has played before: the wall time of the stepped client and the sample server.

#include "bench/Steps.h"
#include "bench/Target.h"
#include "tests/support/Road.h"

namespace orvane::bench {
namespace {

void WarmStartToTitle(benchmark::State& state) {
    test::Journey journey;
    test::PlayThroughFirstLoad();
    for (auto _ : state) {
        journey.Restart();
        test::PlayToTitle();
        const test::Snapshot firstPicture; // Pictures are decoded when they are first drawn.
    }
    TargetMilliseconds(state, 1000);
}
BENCHMARK(WarmStartToTitle)->UseRealTime();

// The key art is many large pictures over each other, and must fit into a frame without a graphics card.
void DrawTitle(benchmark::State& state) {
    test::Journey journey;
    test::PlayToTitle();
    Batch batch;
    TimeDrawnSteps(state, batch);
    TargetMilliseconds(state, 33);
}
BENCHMARK(DrawTitle)->UseRealTime();

void TapToEndOfFirstLoad(benchmark::State& state, bool isNewDevice) {
    test::Journey journey;
    test::PlayThroughFirstLoad();
    int devices = 0;
    for (auto _ : state) {
        state.PauseTiming();
        if (isNewDevice)
            journey.SwitchTo(fmt::format("device{}", ++devices));
        else
            journey.Restart();
        test::PlayToTitle();
        state.ResumeTiming();
        test::StartFromTitle();
    }
    TargetMilliseconds(state, 2000);
}
BENCHMARK_CAPTURE(TapToEndOfFirstLoad, warm, false)->UseRealTime();
BENCHMARK_CAPTURE(TapToEndOfFirstLoad, download, true)->UseRealTime();

} // namespace
} // namespace orvane::bench
