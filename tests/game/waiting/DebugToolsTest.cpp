/*
 * Checks the debugging helpers: a logger that keeps lines with time and caller, a queue of named
 * errors, and tagged log output. The log tests write through the ordinary log calls and read back
 * what was kept or printed.
 */
#include "engine/base/Clock.h"
#include "game/waiting/debug/ErrorCollector.h"
#include "game/waiting/debug/LogUtil.h"
#include "game/waiting/debug/LoggerStackJumper.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

TEST(LoggerStackJumper, KeepsEachLineWithItsTimeAndCaller) {
    // Two loggers are added, yet the line is kept once, in the container they share.
    Log::AddLogger(std::make_shared<LoggerStackJumper>());
    Log::AddLogger(std::make_shared<LoggerStackJumper>());
    // `mktime` reads this as local time, and -1 lets it find out about summer time itself. The
    // extra 0.007 is the 7 at the end of "[9:5:3:7]".
    std::tm morning{.tm_sec = 3, .tm_min = 5, .tm_hour = 9, .tm_mday = 1, .tm_year = 120, .tm_isdst = -1};
    Clock::SetUnixTime(std::mktime(&morning) + 0.007);

    const ExpectedError error("broken");
    Log::Fatal("broken");
    // Has to stay directly below the `Fatal` call, whose line it works out.
    [[maybe_unused]] const int line = __LINE__ - 1;

    const auto& container = Service<LoggerStackJumper::Container>();
    ASSERT_EQ(container.GetLength(), 1);
    EXPECT_EQ(container.GetLog(0).ToString(), "[9:5:3:7] broken");
    EXPECT_EQ(container.GetLog(0).stackLogType, StackLog::LogType::Error);
#ifdef ORVANE_DEVELOPMENT
    const StackFrameInfo& caller = container.GetLog(0).frameList.at(0);
    EXPECT_THAT(caller.fileName, testing::EndsWith("DebugToolsTest.cpp"));
    EXPECT_EQ(caller.lineNumber, line);
#endif
}

// "a" is handled first while "b" waits. The unknown name never joins the line and "removed" is
// taken out of it, so two endings finish everything.
TEST(ErrorCollector, RegisteredErrorsTakeTurns) {
    for (const char* name : {"a", "b", "removed"}) ErrorCollector::RegisterErrorHandle(name, {});
    for (const char* name : {"a", "unknown", "removed", "b"}) ErrorCollector::CallErrorContext(name);
    ErrorCollector::RemoveErrorHandle("removed");
    ErrorCollector::EndErrorHandle();
    EXPECT_TRUE(ErrorCollector::IsErrorProcessing());
    ErrorCollector::EndErrorHandle();
    EXPECT_FALSE(ErrorCollector::IsErrorProcessing());
}

TEST(LogUtil, TagsItsLinesAndPassesOverNothing) {
    std::vector<std::string> lines;
    const LogSink sink([&](LogLevel, std::string_view line) { lines.emplace_back(line); });
    const int seven = 7;
    LogUtil::Log("text");
    LogUtil::Log(&seven);
    // A bare `nullptr` has no pointed-to type, hence the cast. Null adds no line.
    LogUtil::DebugLog(static_cast<const int*>(nullptr));
    EXPECT_THAT(lines, testing::ElementsAre("[Orvane.Xo] text", "[Orvane.Xo] 7"));
}

} // namespace
} // namespace orvane::test
