/*
 * Reads, writes and splits dates, and converts them between UTC and local time. A `DateTime` holds
 * the time since 1970 as its own clock shows it, and `kind` tells which clock that is; year, month
 * and the rest are worked out anew on each call. `Parse` and `ToString` walk their patterns with
 * the same `TakeField`. `Parse` also relies on the constructor, which carries excess values over,
 * to find dates that do not exist.
 */
#include "engine/base/DateTime.h"

#include "engine/base/Ascii.h"
#include "engine/base/Clock.h"

#include <fmt/format.h>

#include <algorithm>
#include <ctime>

namespace orvane {
namespace {

using namespace std::chrono;

constexpr std::int64_t firstSecond = -62'135'596'800; // 0001-01-01 00:00:00
constexpr std::int64_t lastSecond = 253'402'300'799;  // 9999-12-31 23:59:59
constexpr std::size_t tickDigits = 7;

// Takes a run of one pattern letter, or else one literal byte, off the pattern.
std::string_view TakeField(std::string_view& pattern) {
    const bool isLetter = std::string_view("yMdHmsf").contains(pattern.front());
    // "yyyy-M-d" comes apart as "yyyy", "-", "M", "-" and "d". The pattern must not be empty,
    // since its front is read.
    const std::string_view field = pattern.substr(0, isLetter ? pattern.find_first_not_of(pattern.front()) : 1);
    pattern.remove_prefix(field.size());
    return field;
}

// Gives -1 when the text does not start with enough digits.
int TakeNumber(std::string_view& text, std::size_t fewestDigits, std::size_t mostDigits) {
    // Callers ask for at most seven digits, so an int is wide enough.
    int number = 0;
    std::size_t count = 0;
    for (; count < std::min(mostDigits, text.size()) && ascii::IsDigit(text[count]); ++count)
        number = number * 10 + (text[count] - '0');
    text.remove_prefix(count);
    return count < fewestDigits ? -1 : number;
}

// Takes "Z" or "+09:00" off the end.
std::optional<TimeSpan> TakeZone(std::string_view& text) {
    if (text.ends_with('Z')) {
        text.remove_suffix(1);
        return TimeSpan{};
    }
    constexpr std::size_t length = 6;
    if (text.size() < length) return std::nullopt;
    const std::string_view zone = text.substr(text.size() - length);
    // The sign is checked as well because the end of "2024-05-01 09:00" also reads as a time, but
    // follows a blank. The end of a bare date fails at the colon.
    const auto offset = DateTime::Parse(zone.substr(1), "HH:mm");
    if (!offset || (zone.front() != '+' && zone.front() != '-')) return std::nullopt;
    text.remove_suffix(length);
    return zone.front() == '+' ? offset->TimeOfDay() : -offset->TimeOfDay();
}

} // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, DateTimeKind kind) : kind(kind) {
    // Values out of range carry over: month 13 of 2024 is January 2025, and 30 February 2023 is 2
    // March.
    const sys_days firstOfMonth = (std::chrono::year(year) / January + months(month - 1)) / 1;
    sinceEpoch = firstOfMonth.time_since_epoch() + days(day - 1) + hours(hour) + minutes(minute) + seconds(second);
}

DateTime DateTime::FromUnixSeconds(std::int64_t count, DateTimeKind kind) {
    // Counts outside the years 1 to 9999 are moved to the nearest end. `kind` is only a label
    // here; nothing is converted.
    return {seconds(std::clamp(count, firstSecond, lastSecond)), kind};
}

DateTime DateTime::UtcNow() {
    return {duration_cast<TimeSpan>(duration<double>(Clock::UnixTime())), DateTimeKind::Utc};
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    // With the zone taken off, the patterns below need not know it. "2024-05-01T09:00+09:00" reads
    // as 09:00, and less nine hours that is 00:00 UTC.
    const std::optional<TimeSpan> zone = TakeZone(text);
    for (const std::string date : {"yyyy-M-d", "yyyy/M/d"})
        for (const char* time : {"", " H:mm", " H:mm:ss", "TH:mm", "TH:mm:ss"})
            if (const auto read = Parse(text, date + time))
                return zone ? DateTime(read->sinceEpoch - *zone, DateTimeKind::Utc) : *read;
    return std::nullopt;
}

std::optional<DateTime> DateTime::Parse(std::string_view text, std::string_view pattern) {
    int year = 1970, month = 1, day = 1, hour = 0, minute = 0, second = 0, ticks = 0;
    while (!pattern.empty()) {
        const std::string_view field = TakeField(pattern);
        const std::size_t width = std::min(field.size(), tickDigits);
        // A single letter also takes two digits, so "M" reads both 5 and 12, while "yyyy" needs
        // exactly four. Fractions take exactly their width, as their digits count by place.
        const auto take = [&] { return TakeNumber(text, width, field.front() == 'f' ? width : std::max(width, 2uz)); };
        switch (field.front()) {
        case 'y':
            year = take();
            if (width <= 2 && year >= 0) year += 2000;
            break;
        case 'M': month = take(); break;
        case 'd': day = take(); break;
        case 'H': hour = take(); break;
        case 'm': minute = take(); break;
        case 's': second = take(); break;
        case 'f':
            ticks = take();
            // Scales a fraction to seven digits: "fff" reads 250 as 2500000 ticks, a quarter of a
            // second. A missing number stays negative and is refused below.
            for (std::size_t digit = width; digit < tickDigits; ++digit) ticks *= 10;
            break;
        default:
            if (!text.starts_with(field)) return std::nullopt;
            text.remove_prefix(1);
        }
    }
    if (!text.empty() || year < 1 || year > 9999 || ticks < 0) return std::nullopt;

    // A value outside its range has carried over into its neighbour.
    const DateTime read(year, month, day, hour, minute, second);
    // 24:00 would read back as 0:00 of the next day and is refused. So is a missing number, since
    // no field ever reads back as -1.
    const bool exists = read.Month() == month && read.Day() == day && read.Hour() == hour && read.Minute() == minute &&
                        read.Second() == second;
    return exists ? std::optional(read + TimeSpan(ticks)) : std::nullopt;
}

std::string DateTime::ToString(std::string_view pattern) const {
    std::string text;
    while (!pattern.empty()) {
        const std::string_view field = TakeField(pattern);
        const auto write = [&](int number) { text += fmt::format("{:0{}}", number, field.size()); };
        switch (field.front()) {
        case 'y': write(field.size() <= 2 ? Year() % 100 : Year()); break;
        case 'M': write(Month()); break;
        case 'd': write(Day()); break;
        case 'H': write(Hour()); break;
        case 'm': write(Minute()); break;
        case 's': write(Second()); break;
        // Cuts and does not round: 259999 ticks are written as "0259999", of which "fff" keeps
        // "025".
        case 'f': text += fmt::format("{:07}", (TimeOfDay() % 1s).count()).substr(0, field.size()); break;
        default: text += field;
        }
    }
    return text;
}

year_month_day DateTime::Calendar() const {
    // `floor` and not a plain cast, which would round towards zero: one second before 1970 belongs
    // to 31 December 1969. It also keeps `TimeOfDay` from being negative.
    return sys_days(floor<days>(sinceEpoch));
}

int DateTime::Year() const {
    return int(Calendar().year());
}

int DateTime::Month() const {
    return int(unsigned(Calendar().month()));
}

int DateTime::Day() const {
    return int(unsigned(Calendar().day()));
}

int DateTime::Hour() const {
    return int(TimeOfDay() / 1h);
}

int DateTime::Minute() const {
    // 09:05:30 is 545 whole minutes into the day, which leaves 5.
    return int(TimeOfDay() / 1min % 60);
}

int DateTime::Second() const {
    return int(TimeOfDay() / 1s % 60);
}

int DateTime::DayOfWeek() const {
    // From 0 for Sunday to 6 for Saturday.
    return int(weekday(Calendar()).c_encoding());
}

DateTime DateTime::Date() const {
    return {floor<days>(sinceEpoch), kind};
}

TimeSpan DateTime::TimeOfDay() const {
    return *this - Date();
}

DateTime DateTime::ToLocalTime() const {
    if (kind == DateTimeKind::Local) return *this;
    const std::time_t instant = UnixSeconds();
    std::tm local{};
    localtime_r(&instant, &local);
    // Whatever is not marked local is taken as UTC. Adding the zone's offset at that instant,
    // rather than building the date from `local`, keeps the fraction of a second.
    return {sinceEpoch + seconds(local.tm_gmtoff), DateTimeKind::Local};
}

DateTime DateTime::ToUniversalTime() const {
    if (kind == DateTimeKind::Utc) return *this;
    const std::time_t reading = UnixSeconds();
    std::tm local{};
    gmtime_r(&reading, &local);
    local.tm_isdst = -1; // The zone's rules decide whether it is summer time.
    // `gmtime_r` splits the reading into fields without shifting it, and `mktime` takes those
    // fields as local time. At nine hours ahead of UTC the difference is -32400 seconds, which
    // turns 09:00 into 00:00.
    return {sinceEpoch + seconds(std::mktime(&local) - reading), DateTimeKind::Utc};
}

} // namespace orvane
