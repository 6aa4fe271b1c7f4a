/*
 * Checks the clock that the game derives from the server's answers, and the words it makes of
 * times and durations. The tests skip the clock forward instead of waiting. The time is kept for
 * the whole process, so a test that reads it sets the server's time first.
 */
#include "game/server/AppTime.h"

#include "engine/base/Clock.h"

#include <gtest/gtest.h>

namespace orvane {
namespace {

using namespace std::chrono_literals;

constexpr std::int64_t serverTime = 1'700'000'000;

TEST(AppTime, FollowsTheServerAndRealTimeButNotTheDevicesDate) {
    Clock::Skip(100);
    AppTime::SetServerTime(serverTime);
    // Sets the device's date to 1970, which must not move the time.
    Clock::SetUnixTime(0);
    Clock::Skip(12.7);
    // 12.7 seconds count as 12 whole ones, and the 0.3 below complete the 13th.
    EXPECT_EQ(AppTime::GetNowTime(), serverTime + 12);
    Clock::Skip(0.3);
    EXPECT_EQ(AppTime::GetNowTime(), serverTime + 13);
    EXPECT_EQ(AppTime::ServerTime(), serverTime);
    // Local time is nine hours, or 32,400 seconds, ahead.
    EXPECT_EQ(AppTime::FromDateTime(AppTime::GetNowLocalTime()), serverTime + 13 + 32'400);
}

TEST(AppTime, AnAnswerWithoutATimeLeavesTheClock) {
    AppTime::SetServerTime(serverTime);
    AppTime::SetServerTime(std::nullopt);
    AppTime::SetServerTime(0);
    EXPECT_EQ(AppTime::GetNowTime(), serverTime);
}

TEST(AppTime, ManyAnswersTellTheFractionAndALateOneDoesNoHarm) {
    // The true time lies 0.4 seconds past a whole one, but an answer carries whole seconds. Taken
    // 0.37 seconds apart, the answers are cut at different points, and together they narrow the
    // fraction down.
    const auto serversTime = [] { return serverTime + 0.4 + Clock::RealTime(); };
    for (int answer = 0; answer < 12; ++answer) {
        Clock::Skip(0.37);
        AppTime::SetServerTime(static_cast<std::int64_t>(serversTime()));
    }
    // Nine seconds behind counts as a late answer and is passed over. The hour further down is too
    // much for that and is believed.
    AppTime::SetServerTime(static_cast<std::int64_t>(serversTime()) - 9);
    EXPECT_NEAR(AppTime::GetPreciseTime(), serversTime(), 0.2);

    AppTime::SetServerTime(serverTime - 3600);
    EXPECT_EQ(AppTime::GetPreciseTime(), serverTime - 3600) << "the server's clock has been set back";
}

TEST(AppTime, SaysHowLongAgoByTheServersClock) {
    AppTime::SetServerTime(serverTime);
    // A time in the future reads like one within the hour. Days begin at 25 hours, and 167 hours
    // are cut down to 6 days.
    const std::pair<std::chrono::seconds, const char*> cases[] = {
        {-5h, "1時間以内"}, {59min, "1時間以内"}, {1h, "1時間前"},   {24h + 59min, "24時間前"},
        {25h, "1日前"},     {167h, "6日前"},      {168h, "7日以上"},
    };
    for (const auto& [ago, text] : cases) EXPECT_EQ(AppTime::GetBeforeTimeString(serverTime - ago.count()), text);
}

TEST(AppTime, WordsDurations) {
    const std::pair<TimeSpan, const char*> remaining[] = {
        {26h, "1日"}, {24h, "1日"}, {2h + 30min, "2時間"}, {45min + 10s, "45分"}, {9s, "9秒"}, {500ms, ""}, {-2h, ""},
    };
    for (const auto& [span, text] : remaining) EXPECT_EQ(AppTime::GetRemainingTimeString(span), text);

    // 89,999 seconds are a second short of 25 hours and still read as 24 hours, whereas the
    // remaining time above turns to days at 24.
    const std::pair<int, const char*> seconds[] = {
        {-5, "-5秒"},     {59, "59秒"},    {60, "1分"},      {3599, "59分"},       {3600, "1時"},
        {89'999, "24時"}, {90'000, "1日"}, {604'799, "6日"}, {604'800, "7日以上"},
    };
    for (const auto& [count, text] : seconds) EXPECT_EQ(AppTime::SecToString(count), text);
}

} // namespace
} // namespace orvane
