#include "bench/Target.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Device.h"
#include "engine/draw/Filter.h"
#include "engine/draw/RenderTarget.h"
#include "engine/draw/Renderer.h"
#include "tests/support/Road.h"

namespace orvane::bench {
namespace {

// A newcomer's way from the launch, until all of the home screen has come in.
void PlayToHome() {
    test::PlayThroughFirstLoad();
    test::Tap("LoginBonus/normal/OkButton");
    test::RunUntil(test::Scene("MyPageScene"));
    test::RunUntil(test::PlayerMayAct());
    test::StepSeconds(1);
}

void StepAtHome(benchmark::State& state) {
    const test::Journey journey;
    PlayToHome();
    for (auto _ : state) World::Current().Step();
    TargetMilliseconds(state, 1);
}
BENCHMARK(StepAtHome);

// Until the last pixel is there.
void DrawHome(benchmark::State& state) {
    const test::Journey journey;
    PlayToHome();

    Batch batch;
    RenderTarget target(1);
    const auto draw = [&] {
        batch.Reset(1);
        Renderer::Paint(batch);
        target.Draw(batch);
        Device::Get().Finish();
    };
    World::Current().Step(draw); // The first picture decodes the sprites and blurs the area.
    for (auto _ : state) World::Current().Step(draw);

    if (World::Current().Scene().Find<Filter>("mypagebg")->PassCount() != 1)
        state.SkipWithError("the area's picture was not blurred exactly once");
    if (!batch.Backdrop()) state.SkipWithError("the area's picture is drawn instead of copied");
    TargetMilliseconds(state, 30);
}
BENCHMARK(DrawHome)->UseRealTime();

} // namespace
} // namespace orvane::bench
