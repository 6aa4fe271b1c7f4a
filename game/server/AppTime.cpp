/*
 * Keeps the game's time from the answers' server time and the engine's real time, and turns times
 * into dates and Japanese texts. SetServerTime feeds one shared ServerClock, and the other clock
 * methods only read it, so until a first answer they count from 0. GetNowTime starts again from
 * each accepted answer, while GetPreciseTime uses the lead refined over many. Zone shifts are
 * plain additions of nine hours.
 */
#include "game/server/AppTime.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Services.h"

#include <stdexcept>

namespace orvane {
namespace {

using namespace std::chrono_literals;

constexpr double latestAnswer = 30; // Seconds. Who is ahead of an answer by more has an older clock of the server's.

struct ServerClock {
    std::int64_t serverTime = 0;
    double baseTime = 0; // The real time at which `serverTime` came.
    double lead = 0;     // Of the server's time over the real time, as precisely as it is known.
};

// Turns a failed parse into an exception that names the text, for both forms of GetDateTime.
DateTime Required(const std::optional<DateTime>& read, std::string_view text) {
    if (!read) throw std::invalid_argument(fmt::format("'{}' is no date", text));
    return *read;
}

} // namespace

void AppTime::SetServerTime(std::optional<std::int64_t> serverTime) {
    if (!serverTime) return Log::Warn("SetServerTime() - response.headerがnullです。");
    if (*serverTime <= 0) return;
    ServerClock& clock = Service<ServerClock>();
    clock.serverTime = DateTime::FromUnixSeconds(*serverTime).UnixSeconds();
    clock.baseTime = Clock::RealTime();
    // It may be late, and is never early.
    const double leastLead = static_cast<double>(clock.serverTime) - clock.baseTime;
    // Each answer gives a lower bound of the lead, so the highest one is kept. With time 1000 at
    // real time 100.0 the lead is 900; 1005 at 104.5 raises it to 900.5; 1010 at 110.2 gives 899.8
    // and changes nothing. A bound more than 30 below the kept lead replaces it, or the clock
    // would stay ahead for good.
    if (clock.lead < leastLead || clock.lead > leastLead + latestAnswer) clock.lead = leastLead;
}

std::int64_t AppTime::ServerTime() {
    return Service<ServerClock>().serverTime;
}

std::int64_t AppTime::GetNowTime() {
    const ServerClock& clock = Service<ServerClock>();
    const auto elapsed = static_cast<float>(Clock::RealTime() - clock.baseTime);
    // The cast drops the fraction: 10.9 seconds after an answer of 1000 this is 1010.
    return clock.serverTime + static_cast<std::int64_t>(elapsed);
}

double AppTime::GetPreciseTime() {
    return Clock::RealTime() + Service<ServerClock>().lead;
}

DateTime AppTime::GetNowTimeToDateTime(DateTimeKind kind) {
    return DateTime::FromUnixSeconds(GetNowTime(), kind);
}

DateTime AppTime::GetServerTimeToDateTime(DateTimeKind kind) {
    return DateTime::FromUnixSeconds(ServerTime(), kind);
}

DateTime AppTime::GetServerTimeToDateTime(std::int64_t seconds, DateTimeKind kind) {
    return DateTime::FromUnixSeconds(seconds, kind);
}

std::int64_t AppTime::FromDateTime(const DateTime& dateTime) {
    return dateTime.ToUniversalTime().UnixSeconds();
}

DateTime AppTime::GetNowLocalTime() {
    // The shift moves the value itself, so it is for display. Passed to FromDateTime it would come
    // out 32400 seconds too late.
    return GetNowTimeToDateTime() + GetUtcOffset();
}

TimeSpan AppTime::GetUtcOffset() {
    return std::chrono::hours(UtcOffset);
}

std::string AppTime::GetLocalDateString(std::int64_t seconds) {
    // Shifting before formatting moves the day's border to 15:00 UTC: 54000 seconds gives
    // 1970/01/02.
    return (GetServerTimeToDateTime(seconds) + GetUtcOffset()).ToString("yyyy/MM/dd");
}

std::int64_t AppTime::GetUtcOffsetSecond() {
    return GetUtcOffset() / 1s;
}

DateTime AppTime::GetDateTime(std::string_view text) {
    return Required(DateTime::Parse(text), text);
}

DateTime AppTime::GetDateTime(std::string_view text, std::string_view format) {
    return Required(DateTime::Parse(text, format), text);
}

std::string AppTime::GetBeforeTimeString(std::int64_t beforeTime) {
    // Whole hours, cut off. A time in the future gives 0 or less and so falls under the first
    // text.
    const std::int64_t hours = (GetNowTimeToDateTime() - GetServerTimeToDateTime(beforeTime)) / 1h;
    if (hours < 1) return "1時間以内";
    if (hours <= 24) return fmt::format("{}時間前", hours);
    // 25 hours is the first value shown in days, as 1; 167 hours gives 6, and from 168 on the last
    // text stands.
    if (hours < 7 * 24) return fmt::format("{}日前", hours / 24);
    return "7日以上";
}

std::string AppTime::GetRemainingTimeString(TimeSpan remaining) {
    if (remaining >= 24h) return fmt::format("{}日", remaining / 24h);
    if (remaining >= 1h) return fmt::format("{}時間", remaining / 1h);
    if (remaining >= 1min) return fmt::format("{}分", remaining / 1min);
    if (remaining >= 1s) return fmt::format("{}秒", remaining / 1s);
    return {};
}

std::string AppTime::SecToString(std::int64_t sec) {
    constexpr std::int64_t minute = 60, hour = 60 * minute, day = 24 * hour;
    if (sec < minute) return fmt::format("{}秒", sec);
    if (sec < hour) return fmt::format("{}分", sec / minute);
    // Hours run to the end of the 24th, so 89999 seconds is still 24 hours and 90000 becomes 1
    // day.
    if (sec < 25 * hour) return fmt::format("{}時", sec / hour);
    if (sec < 7 * day) return fmt::format("{}日", sec / day);
    return "7日以上";
}

} // namespace orvane
