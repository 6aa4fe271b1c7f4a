/*
 * Checks the log at both ends: filters that rewrite a line before a sink receives it, and a logger
 * that stores an error with its time and stack in a container fetched as a service. Filters and
 * loggers are added to the global log, and a restart of the world drops the filters.
 */
#include "engine/base/Clock.h"
#include "game/framework/log/LoggerStackJumper.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

// Overrides Warn alone, so a line logged as info passes through unmarked.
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
    // Added without a name, like the first, it takes that filter's place in the order: "warn"
    // becomes "warn3" and then "warn32".
    Log::AddFilter(std::make_shared<Suffix>("3"));
    Log::Warn("warn");
    Log::Info("info");
    RestartWorld();
    Log::Warn("warn");
    EXPECT_THAT(lines, testing::ElementsAre("warn32", "info", "warn"));
}

TEST(LoggerStackJumper, KeepsEachLineWithItsTimeAndCaller) {
    Log::AddLogger(std::make_shared<LoggerStackJumper>());
    // A second logger of the same kind must not store the line twice; the length below stays 1.
    Log::AddLogger(std::make_shared<LoggerStackJumper>());
    std::tm morning{.tm_sec = 3, .tm_min = 5, .tm_hour = 9, .tm_mday = 1, .tm_year = 120, .tm_isdst = -1};
    Clock::SetUnixTime(std::mktime(&morning) + 0.007);

    const ExpectedError error("broken");
    Log::Fatal("broken");
    // Has to stay directly beneath the Fatal call, whose line number it works out.
    [[maybe_unused]] const int line = __LINE__ - 1;

    const auto& container = Service<LoggerStackJumper::Container>();
    ASSERT_EQ(container.GetLength(), 1);
    EXPECT_EQ(container.GetLog(0).ToString(), "[9:5:3:7] broken");
    EXPECT_EQ(container.GetLog(0).stackLogType, StackLog::LogType::Error);
#ifdef ORVANE_DEVELOPMENT
    const StackFrameInfo& caller = container.GetLog(0).frameList.at(0);
    EXPECT_THAT(caller.fileName, testing::EndsWith("LoggerTest.cpp"));
    EXPECT_EQ(caller.lineNumber, line);
#endif
}

} // namespace
} // namespace orvane::test
