// Walks through every scene twice, and prints what it takes to open and to draw them, and the memory, beside the
// targets.

#include "bench/tour/FrameLog.h"
#include "bench/tour/SceneTour.h"
#include "engine/base/Log.h"
#include "engine/draw/AtlasPage.h"

#include <fmt/format.h>
#include <malloc.h>

namespace orvane::bench {
namespace {

void PrintResult(std::string_view name, double value, std::string_view unit, double target, std::string_view where) {
    fmt::print("{:36} {:9.1f} {}  target {:9.0f} {}  {}{}\n", name, value, unit, target, unit,
               value <= target ? "met" : "missed", where);
}

// The better of two walks for each scene: only what comes about in both is the game's own.
std::map<std::string, SceneTimes> Better(std::map<std::string, SceneTimes> scenes,
                                         const std::map<std::string, SceneTimes>& again) {
    for (const auto& [name, times] : again) {
        const auto [place, isNew] = scenes.try_emplace(name, times);
        SceneTimes& kept = place->second;
        kept.opening = std::min(kept.opening, times.opening);
        if (times.slowestFrame >= kept.slowestFrame) continue;
        kept.slowestFrame = times.slowestFrame;
        kept.slowestFrameNumber = times.slowestFrameNumber;
    }
    return scenes;
}

void PrintScenes(const std::map<std::string, SceneTimes>& scenes) {
    fmt::print("{:28} {:>12} {:>16}\n", "Scene", "opens in ms", "slowest frame");
    for (const auto& [name, times] : scenes)
        fmt::print("{:28} {:12.1f} {:16.1f}  (frame {})\n", name, times.opening, times.slowestFrame,
                   times.slowestFrameNumber);

    const auto by = [](double SceneTimes::* time) { return [time](const auto& entry) { return entry.second.*time; }; };
    const auto& slow = *std::ranges::max_element(scenes, {}, by(&SceneTimes::opening));
    const auto& rough = *std::ranges::max_element(scenes, {}, by(&SceneTimes::slowestFrame));
    PrintResult("TourSlowestOpening", slow.second.opening, "ms", 200, "  " + slow.first);
    PrintResult("TourSlowestFrame", rough.second.slowestFrame, "ms", 25,
                fmt::format("  {}, frame {}", rough.first, rough.second.slowestFrameNumber));
}

// Without the memory that the allocator only has in reserve: it grows by some megabytes in the first walks. With the
// spare atlas page, which is not always there, and takes its 4 MB only when it has been written to.
double HeldMegabytes() {
    {
        Texture page(AtlasPage::side, AtlasPage::side);
        page.Write(0, 0, Bitmap(AtlasPage::side, AtlasPage::side));
        page.Bind();
    }
    malloc_trim(0);
    return ResidentMegabytes();
}

void WalkTwice() {
    SceneTour tour;
    FrameLog log;
    tour.Walk();
    const auto first = log.TakeScenes();
    const double before = HeldMegabytes();
    tour.Walk();
    const double growth = HeldMegabytes() - before;

    constexpr double noise = 3; // Megabytes; the server's players move by as much.
    PrintScenes(Better(first, log.TakeScenes()));
    PrintResult("TourMemory", log.PeakMegabytes(), "MB", 380, "");
    PrintResult("TourMemoryOfSecondWalk", growth, "MB", noise, "");
}

} // namespace
} // namespace orvane::bench

int main() {
    using namespace orvane;
    bool failed = false;
    const LogSink sink([&](LogLevel level, std::string_view text) {
        if (level < LogLevel::Error) return;
        fmt::print(stderr, "Error in the log: {}\n", text);
        failed = true;
    });
    test::RestartWorld();
    bench::WalkTwice();
    test::EndWorld();
    return failed ? 1 : 0;
}
