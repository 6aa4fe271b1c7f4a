#pragma once

#include "engine/draw/Batch.h"

#include <benchmark/benchmark.h>

namespace orvane::bench {

// Times whole frames of the present world, until the last pixel is there. `batch` keeps the last of them.
void StepAndDraw(benchmark::State& state, Batch& batch);

} // namespace orvane::bench
