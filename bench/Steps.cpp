/*
 * Steps the present world up to the filled batch or to the finished picture, and runs the timing
 * loops built on these two steps.
 */
#include "bench/Steps.h"

#include "engine/draw/Device.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/World.h"

#include <chrono>

namespace orvane::bench {

void StepToBatch(Batch& batch) {
    World::Current().Step([&] {
        // Emptied first, so that the batch ends up with this picture's quads alone.
        batch.Reset(1);
        Renderer::Paint(batch);
    });
}

void StepAndDraw(Batch& batch, RenderTarget& target) {
    World::Current().Step([&] {
        batch.Reset(1);
        Renderer::Paint(batch);
        target.Draw(batch);
        Device::Get().Finish();
    });
}

// The steady clock never goes back, so a change of the system's time cannot spoil the result.
double SecondsOf(const std::function<void()>& step) {
    const auto start = std::chrono::steady_clock::now();
    step();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

void TimeDrawnSteps(benchmark::State& state, Batch& batch) {
    RenderTarget target(1);
    StepAndDraw(batch, target); // The first picture decodes the sprites and runs the filters.
    for (auto _ : state) StepAndDraw(batch, target);
}

void TimeScrolling(benchmark::State& state, Node& content) {
    // The furthest scroll position: content 1000 high in a parent of 600 gives 400.
    const float end = content.Size().y - content.Parent()->Size().y;
    float speed = 40;
    Batch batch;
    for (auto _ : state) {
        const Vec2 position = content.Position();
        // Turns before the step that would leave the range: at 380 of 400, a step of 40 would
        // reach 420, so the list goes back to 340.
        if (position.y + speed < 0 || position.y + speed > end) speed = -speed;
        content.SetPosition(position + Vec2{0, speed});
        StepToBatch(batch);
    }
}

} // namespace orvane::bench
