/*
 * Sends lines through chained log filters into a sink that collects them, and checks which filters
 * are still in place after a replacement and after a restart of the world.
 */
#include "engine/base/Logger.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

struct Suffix : Log::Filter {
    explicit Suffix(std::string mark) : mark(std::move(mark)) {}
    std::string Warn(std::string text) override { return text + mark; }

    std::string mark;
};

TEST(Logger, FiltersApplyInTurnAndReplaceEachOtherByNameAndEndWithTheWorld) {
    std::vector<std::string> lines;
    const LogSink sink([&](LogLevel, std::string_view line) { lines.emplace_back(line); });
    Log::AddFilter(std::make_shared<Suffix>("1"));
    Log::AddFilter(std::make_shared<Suffix>("2"), "second");
    Log::AddFilter(std::make_shared<Suffix>("3"));
    // "3" took the place of "1", as both were added without a name, and it runs ahead of "second":
    // warn, warn3, warn32. Suffix overrides only Warn, so the info line stays bare.
    Log::Warn("warn");
    Log::Info("info");
    RestartWorld();
    Log::Warn("warn");
    EXPECT_THAT(lines, testing::ElementsAre("warn32", "info", "warn"));
}

} // namespace
} // namespace orvane::test
