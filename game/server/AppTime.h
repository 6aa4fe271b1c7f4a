#pragma once

#include "engine/base/DateTime.h"

#include <cstdint>
#include <optional>
#include <string>

namespace orvane {

// The game's clock: the time in the server's last answer plus the real time since. It never reads the device's date,
// which players can change. Plain numbers are seconds since 1970-01-01 00:00 UTC; the game's zone is UTC+9.
class AppTime {
public:
    static constexpr int UtcOffset = 9; // Hours east of UTC.
    static constexpr std::int64_t SecToTicks = TimeSpan::period::den;

    // Takes the `server_time` of an answer's header; nothing stands for an answer without a header. That, or a header
    // without a time (0), leaves the clock as it is.
    static void SetServerTime(std::optional<std::int64_t> serverTime);
    // As the last answer gave it, not advanced.
    static std::int64_t ServerTime();
    static std::int64_t GetNowTime();
    // With its fraction. An answer names only the second in which it was given, so this gets better with each: after a
    // dozen, all clients of a server agree to a small part of a second.
    static double GetPreciseTime();

    // These apply no zone; they only mark the value with `kind`.
    static DateTime GetNowTimeToDateTime(DateTimeKind kind = DateTimeKind::Utc);
    static DateTime GetServerTimeToDateTime(DateTimeKind kind = DateTimeKind::Utc);
    static DateTime GetServerTimeToDateTime(std::int64_t seconds, DateTimeKind kind = DateTimeKind::Utc);
    // A value that is not marked as UTC is taken to be in the device's zone.
    static std::int64_t FromDateTime(const DateTime& dateTime);

    // The wall clock of the game's zone, still marked as UTC.
    static DateTime GetNowLocalTime();
    static TimeSpan GetUtcOffset();
    static std::int64_t GetUtcOffsetSecond();
    // The day that players had then, such as "2026/12/27".
    static std::string GetLocalDateString(std::int64_t seconds);

    // Both throw `std::invalid_argument` for a text that is no date; `DateTime::Parse` does not.
    static DateTime GetDateTime(std::string_view text);
    static DateTime GetDateTime(std::string_view text, std::string_view format);

    // "1時間以内", "3時間前", "2日前" or "7日以上".
    static std::string GetBeforeTimeString(std::int64_t beforeTime);
    // The largest unit alone: "1日", "2時間", "45分" or "9秒"; empty when less than a second is left.
    static std::string GetRemainingTimeString(TimeSpan remaining);
    // "59秒", "59分", "24時", "6日" or "7日以上".
    static std::string SecToString(std::int64_t sec);
};

} // namespace orvane
