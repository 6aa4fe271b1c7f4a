/*
 * Measures the processor time of a frame on screens that nobody touches. A journey opens the scene
 * for a player with well-filled lists and two seconds pass; then a run of frames is stepped, and
 * their mean is reported as the iteration's time.
 */
#include "bench/Target.h"
#include "engine/draw/Device.h"
#include "tests/support/FrugalScreen.h"
#include "tests/support/Journey.h"

#include <ctime>

namespace orvane::bench {
namespace {

// Four seconds at 30 frames a second.
constexpr int frames = 4 * 30;

// This clock adds up all threads of the process, so work on several cores counts in full and
// waiting counts for nothing.
double ProcessorSeconds() {
    timespec time;
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

// With something in every list, so that badges and frames shine.
void Prosper(sample::Player& player, sample::Possessions owned) {
    using CommonConstant::RESOURCE_TYPE;
    for (const int id : {1012, 1022, 1032, 1042, 1051, 1052, 1061, 1062})
        owned.Receive({.type = RESOURCE_TYPE::CHARACTER, .id = id, .number = 1});
    for (int index = 0; index < 30; ++index) {
        // The ids run from 1 to 11 and repeat: index 0, 11 and 22 all give weapon 1.
        owned.Receive({.type = RESOURCE_TYPE::WEAPON, .id = 1 + index % 11, .number = 1});
        owned.PutInPresentBox({.type = RESOURCE_TYPE::MONEY, .number = 100}, "巡回のお礼です。");
    }
    player.rank = 20;
}

// What a frame takes of all cores together while nobody touches the screen. At 30 frames a second, 6.7 ms are a fifth
// of a core.
void Rest(benchmark::State& state, const char* scene, double milliseconds) {
    const test::Journey journey(test::Start{.scene = scene, .prepare = Prosper});
    test::StepSeconds(2);
    test::FrugalScreen screen;
    double seconds = 0;
    int drawn = 0;
    for (auto _ : state) {
        for (int frame = 0; frame < frames; ++frame) {
            const double start = ProcessorSeconds();
            World::Current().Step([&] { drawn += screen.Renew() != test::FrugalScreen::Work::None; });
            // Waits for the drawing before the clock is read again, so that it counts for the
            // frame that caused it.
            Device::Get().Finish();
            seconds += ProcessorSeconds() - start;
        }
        // Reports one frame's share, to compare with a target per frame, and sets the sum back to
        // zero for the next iteration.
        state.SetIterationTime(std::exchange(seconds, 0) / frames);
    }
    // The share of frames that had to be drawn: 30 of 120 give 0.25.
    state.counters["drawn"] = benchmark::Counter(double(drawn) / frames, benchmark::Counter::kAvgIterations);
    TargetMilliseconds(state, milliseconds);
}
// The count is fixed because the library would otherwise repeat until the reported times reach its
// minimum, and each iteration reports one frame for the 120 that it steps.
BENCHMARK_CAPTURE(Rest, Home, "MyPageScene", 20.0)->UseManualTime()->Iterations(1);
BENCHMARK_CAPTURE(Rest, Strengthening, "StrengthScene", 6.7)->UseManualTime()->Iterations(1);
BENCHMARK_CAPTURE(Rest, Party, "PartyScene", 6.7)->UseManualTime()->Iterations(1);
BENCHMARK_CAPTURE(Rest, Arena, "PvpScene", 6.7)->UseManualTime()->Iterations(1);
BENCHMARK_CAPTURE(Rest, Coop, "MultiTopScene", 6.7)->UseManualTime()->Iterations(1);

} // namespace
} // namespace orvane::bench
