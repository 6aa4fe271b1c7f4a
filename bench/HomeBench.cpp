/*
 * Times the home screen, once only stepped and once drawn as well, after walking there on a new
 * journey.
 */
#include "bench/Steps.h"
#include "bench/Target.h"
#include "engine/draw/Filter.h"
#include "tests/support/Road.h"

namespace orvane::bench {
namespace {

void StepAtHome(benchmark::State& state) {
    const test::Journey journey;
    test::WalkHome();
    for (auto _ : state) World::Current().Step();
    TargetMilliseconds(state, 1);
}
BENCHMARK(StepAtHome);

void DrawHome(benchmark::State& state) {
    const test::Journey journey;
    test::WalkHome();

    Batch batch;
    TimeDrawnSteps(state, batch);

    // Read after all the drawn frames: a blur repeated on a later frame would raise the count
    // above one and fail the run.
    if (World::Current().Scene().Find<Filter>("mypagebg")->PassCount() != 1)
        state.SkipWithError("the area's picture was not blurred exactly once");
    if (!batch.Backdrop()) state.SkipWithError("the area's picture is drawn instead of copied");
    TargetMilliseconds(state, 30);
}
BENCHMARK(DrawHome)->UseRealTime();

} // namespace
} // namespace orvane::bench
