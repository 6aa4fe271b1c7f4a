#include "bench/StepAndDraw.h"

#include "engine/draw/Device.h"
#include "engine/draw/RenderTarget.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/World.h"

namespace orvane::bench {

void StepAndDraw(benchmark::State& state, Batch& batch) {
    RenderTarget target(1);
    const auto draw = [&] {
        batch.Reset(1);
        Renderer::Paint(batch);
        target.Draw(batch);
        Device::Get().Finish();
    };
    World::Current().Step(draw); // The first picture decodes the sprites and runs the filters.
    for (auto _ : state) World::Current().Step(draw);
}

} // namespace orvane::bench
