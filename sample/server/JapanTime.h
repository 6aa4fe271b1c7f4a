#pragma once

#include "engine/base/DateTime.h"

namespace orvane::sample {

// The game's calendar, which is Japan's. There is no summer time. Days and weeks begin at 4:00, when hardly anybody
// plays. Months begin at midnight, because they are told by their dates.

constexpr std::int64_t hourSeconds = 60 * 60, daySeconds = 24 * hourSeconds, weekSeconds = 7 * daySeconds;
constexpr std::int64_t japanOffset = 9 * hourSeconds;

// What the clocks show there.
inline DateTime JapanTime(std::int64_t time) {
    return DateTime::FromUnixSeconds(time + japanOffset);
}

// The last 4:00.
constexpr std::int64_t StartOfDay(std::int64_t time) {
    constexpr std::int64_t sinceStartAtUtcMidnight = japanOffset - 4 * hourSeconds;
    return time - (time + sinceStartAtUtcMidnight) % daySeconds;
}

// From 1 for Sunday to 7.
inline int WeekdayOf(std::int64_t time) {
    return JapanTime(StartOfDay(time)).DayOfWeek() + 1;
}

// From Monday to Monday.
struct Week {
    static constexpr std::int64_t first = 4 * daySeconds + 4 * hourSeconds - japanOffset; // 1970 began on a Thursday.

    static constexpr Week At(std::int64_t time) { return {static_cast<int>((time - first) / weekSeconds)}; }
    constexpr std::int64_t Start() const { return first + number * weekSeconds; }
    constexpr std::int64_t End() const { return Start() + weekSeconds; }

    int number = 0;
};

inline std::int64_t StartOfMonth(std::int64_t time, int monthsLater = 0) {
    const DateTime today = JapanTime(time);
    return DateTime(today.Year(), today.Month() + monthsLater, 1).UnixSeconds() - japanOffset;
}

} // namespace orvane::sample
