#pragma once

#include <chrono>
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace orvane {

// A length of time in ticks of 100 ns. `std::chrono::hours(9)` and the like convert to it.
using TimeSpan = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;

// Whose wall clock a date-time was read from.
enum class DateTimeKind { Unspecified, Utc, Local };

// A reading of the calendar and the wall clock, in the years 1 to 9999. Nothing about it depends on the machine's
// locale, and only the two conversions at the end know its time zone. Comparing and subtracting ignore the kind.
//
// Patterns: yyyy yy year; MM M month; dd d day; HH H hour; mm m minute; ss s second; f to fffffff parts of a second.
// A doubled letter is padded with zeros. Everything else stands for itself: "yyyy年 M月d日 H:mm".
class DateTime {
public:
    DateTime() = default; // 1970-01-01 00:00
    // Values beyond their range carry over: hour 24 is the next day's midnight.
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
             DateTimeKind kind = DateTimeKind::Unspecified);
    // That many seconds after 1970-01-01 00:00; no zone is applied. Beyond the calendar it gives its first or last day.
    static DateTime FromUnixSeconds(std::int64_t seconds, DateTimeKind kind = DateTimeKind::Utc);
    // The device's date, from `Clock`. Players can change it: game rules use the server's.
    static DateTime UtcNow();

    // Reads "2017-04-01" or "2017/4/1", with or without " 12:00" or " 12:00:00" ("T" may stand for the space).
    // A closing "Z" or "+09:00" gives a UTC value.
    static std::optional<DateTime> Parse(std::string_view text);
    static std::optional<DateTime> Parse(std::string_view text, std::string_view pattern);
    std::string ToString(std::string_view pattern = "yyyy/MM/dd HH:mm:ss") const;

    int Year() const;
    int Month() const; // 1 to 12
    int Day() const;   // 1 to 31
    int Hour() const;
    int Minute() const;
    int Second() const;
    int DayOfWeek() const; // Sunday is 0.
    DateTime Date() const; // The same day at 00:00.
    TimeSpan TimeOfDay() const;
    DateTimeKind Kind() const { return kind; }
    // Whole seconds since 1970-01-01 00:00 on the same wall clock, truncated toward zero.
    std::int64_t UnixSeconds() const { return std::chrono::duration_cast<std::chrono::seconds>(sinceEpoch).count(); }

    DateTime operator+(TimeSpan span) const { return {sinceEpoch + span, kind}; }
    DateTime operator-(TimeSpan span) const { return {sinceEpoch - span, kind}; }
    TimeSpan operator-(const DateTime& other) const { return sinceEpoch - other.sinceEpoch; }
    bool operator==(const DateTime& other) const { return sinceEpoch == other.sinceEpoch; }
    auto operator<=>(const DateTime& other) const { return sinceEpoch.count() <=> other.sinceEpoch.count(); }

    // To and from the device's time zone. An unspecified value counts as the kind that needs converting.
    DateTime ToLocalTime() const;
    DateTime ToUniversalTime() const;

private:
    DateTime(TimeSpan sinceEpoch, DateTimeKind kind) : sinceEpoch(sinceEpoch), kind(kind) {}
    std::chrono::year_month_day Calendar() const;

    TimeSpan sinceEpoch{};
    DateTimeKind kind = DateTimeKind::Unspecified;
};

} // namespace orvane
