/*
 * Checks how points in time are written, read and moved between zones. Writing and reading work on
 * fixed instants in UTC, while the zone test swaps the process's TZ variable for a known rule and
 * puts the old value back at its end. Text that cannot be read gives an empty result, which the
 * cases show as "none".
 */
#include "engine/base/DateTime.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace orvane {
namespace {

using namespace std::chrono_literals;

TEST(DateTime, WritesPatterns) {
    // This is 2017-04-01 03:05:07 UTC plus 12.345 ms. The pattern ffff counts tenths of a
    // millisecond and drops the rest, hence 0123.
    const DateTime time = DateTime::FromUnixSeconds(1'491'015'907) + 12'345us;
    EXPECT_EQ(time.ToString("yyyy M/d H:mm"), "2017 4/1 3:05");
    EXPECT_EQ(time.ToString("yyyy年 M月d日"), "2017年 4月1日");
    EXPECT_EQ(time.ToString("yyyyMMddHHmmssffff"), "201704010305070123");
    EXPECT_EQ(time.DayOfWeek(), 6);
    EXPECT_EQ(DateTime::FromUnixSeconds(-1).ToString(), "1969/12/31 23:59:59");
    // Seconds beyond the calendar's end are held at the last second of the year 9999.
    EXPECT_EQ(DateTime::FromUnixSeconds(INT64_MAX).ToString(), "9999/12/31 23:59:59");
}

TEST(DateTime, ReadsOnlyDatesThatExist) {
    const std::pair<const char*, const char*> cases[] = {
        {"2017-04-01 12:00:00", "2017/04/01 12:00:00"},
        {"2020/2/29 9:05", "2020/02/29 09:05:00"},
        {"2017-04-01", "2017/04/01 00:00:00"},
        {"2017-04-01T03:00:00+09:00", "2017/03/31 18:00:00"},
        {"2019-02-29", "none"},
        {"2017-13-01", "none"},
        {"2017-04-01 24:00:00", "none"},
        {"0000-00-00 00:00:00", "none"},
        {"2017-04-01 noon", "none"},
        {"", "none"},
    };
    for (const auto& [text, expected] : cases) {
        const auto read = DateTime::Parse(text);
        EXPECT_EQ(read ? read->ToString() : "none", expected) << text;
    }
    EXPECT_EQ(DateTime::Parse("201704010305070123", "yyyyMMddHHmmssffff"), DateTime(2017, 4, 1, 3, 5, 7) + 12'300us);
    EXPECT_FALSE(DateTime::Parse("3:5", "H:mm"));
}

TEST(DateTime, ConvertsThroughTheDevicesZone) {
    const char* const zone = std::getenv("TZ");
    // Copied, since setenv may invalidate the pointer that getenv returned.
    const std::optional<std::string> before = zone ? std::optional(zone) : std::nullopt;
    // One hour ahead of UTC and two in summer, so local noon is 10 UTC in July but 11 in January.
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", true);
    tzset();

    EXPECT_EQ(DateTime(2020, 7, 1, 12, 0, 0, DateTimeKind::Utc).ToLocalTime().Hour(), 14);
    EXPECT_EQ(DateTime(2020, 7, 1, 12).ToUniversalTime().Hour(), 10);
    EXPECT_EQ(DateTime(2020, 1, 1, 12).ToUniversalTime().Hour(), 11);

    before ? setenv("TZ", before->c_str(), true) : unsetenv("TZ");
    tzset();
}

} // namespace
} // namespace orvane
