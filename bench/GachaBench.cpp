#include "bench/Steps.h"
#include "bench/Target.h"
#include "game/screens/gacha/presentation/LotteryProductionResultState.h"
#include "game/screens/gacha/presentation/LotteryProductionStates.h"
#include "tests/support/Gacha.h"

#include <numeric>

namespace orvane::bench {
namespace {

// The time of each frame of the boldest show, stepped, decoded and drawn: from the cover's opening through the hot
// cut-in and the gold gate to two characters of five stars.
std::vector<double> TimeShow() {
    constexpr double last = 0.999;
    constexpr int framesOfACharacter = 100;
    const test::Journey journey(test::InShowOf({{.character_id = 1052, .new_flag = 1}, {.character_id = 1032}}));
    test::RollShow({last, last, last, last, 0, last});

    RenderTarget target(1);
    Batch batch;
    std::vector<double> seconds;
    const auto step = [&] {
        World::Current().Settling.Fire();
        seconds.push_back(SecondsOf([&] { StepAndDraw(batch, target); }));
    };
    const auto tap = [&] {
        InputFeed::MouseDown({});
        step();
        InputFeed::MouseUp({});
    };

    while (!test::ShowIsIn<LotteryProductionInitializeState>()) step();
    seconds.clear(); // Until here the cover was drawn.
    while (!test::ShowAwaitsTheTap()) step();
    tap();
    while (!test::ShowIsIn<LotteryProductionResultState>()) step();
    for (int frame = 0; frame < 2 * framesOfACharacter; ++frame) frame == framesOfACharacter ? tap() : step();
    return seconds;
}

// Of a thousand frames the machine disturbs some, so each counts with its best of three shows.
void BusiestFrameOfTheDrawShow(benchmark::State& state) {
    for (auto _ : state) {
        std::vector<double> best = TimeShow();
        for (int again = 0; again < 2; ++again)
            std::ranges::transform(best, TimeShow(), best.begin(), std::ranges::min);
        const auto busiest = std::ranges::max_element(best);
        state.SetIterationTime(*busiest);
        state.counters["frame"] = busiest - best.begin();
        state.counters["mean_ms"] = 1000 * std::accumulate(best.begin(), best.end(), 0.0) / best.size();
    }
    TargetMilliseconds(state, 25);
}
BENCHMARK(BusiestFrameOfTheDrawShow)->UseManualTime()->Iterations(1)->Repetitions(2);

} // namespace
} // namespace orvane::bench
