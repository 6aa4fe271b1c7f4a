#pragma once

// What a benchmark must stay within; bench/run prints each median beside it. Call one of these after the timing loop.

#include <benchmark/benchmark.h>

#include <string>

namespace orvane::bench {

inline void TargetMilliseconds(benchmark::State& state, double milliseconds) {
    state.counters["target_ms"] = milliseconds;
}

// At most `factor` times the median of the benchmark named `baseline`, in the same run.
inline void TargetRelativeTo(benchmark::State& state, const std::string& baseline, double factor) {
    state.counters["target_factor"] = factor;
    state.SetLabel(baseline);
}

} // namespace orvane::bench
