#include "engine/base/Log.h"
#include "engine/draw/SpritePixels.h"
#include "tests/support/TestWorld.h"

#include <benchmark/benchmark.h>

// A benchmark that needs a world begins with `test::RestartWorld()`.
int main(int argc, char** argv) {
    bool failed = false;
    const orvane::LogSink sink([&](orvane::LogLevel level, std::string_view text) {
        if (level < orvane::LogLevel::Error) return;
        fmt::print(stderr, "Error in the log: {}\n", text);
        failed = true;
    });
    orvane::SpritePixels::DecodeAhead(); // As the game's window does.
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
    orvane::test::EndWorld();
    return failed ? 1 : 0;
}
