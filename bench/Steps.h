#pragma once

#include "engine/draw/Batch.h"
#include "engine/draw/RenderTarget.h"
#include "engine/scene/Node.h"

#include <benchmark/benchmark.h>

#include <functional>

// Steps of the present world, as benchmarks time them. `batch` keeps the last picture's quads.
namespace orvane::bench {

void StepToBatch(Batch& batch);                       // Up to the filled batch.
void StepAndDraw(Batch& batch, RenderTarget& target); // Until the last pixel is there.
double SecondsOf(const std::function<void()>& step);

void TimeDrawnSteps(benchmark::State& state, Batch& batch);
// Times the steps, up to the batch, of a list that runs up and down its whole length at 40 units a frame.
void TimeScrolling(benchmark::State& state, Node& content);

} // namespace orvane::bench
