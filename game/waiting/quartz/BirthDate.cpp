/*
 * Turns text into a checked date and measures how far that date lies from today in local days.
 * Each number passes a range check first, so a bad piece yields nothing. A typed month is further
 * held to the past by the same day count that gives the age.
 */
#include "game/waiting/quartz/BirthDate.h"

#include "engine/base/DateTime.h"
#include "engine/base/Parsing.h"

#include <fmt/format.h>

namespace orvane {
namespace {

constexpr int earliestYear = 1900;
constexpr int latestYear = 2100;

std::optional<int> NumberWithin(std::string_view text, int least, int most) {
    const auto number = ParseNumber<int>(text);
    return number && *number >= least && *number <= most ? number : std::nullopt;
}

} // namespace

std::optional<BirthDate> BirthDate::Parse(std::string_view text) {
    const std::vector<std::string_view> pieces = SplitAt(text, '-');
    if (pieces.size() != 3) return std::nullopt;
    const auto year = NumberWithin(pieces[0], 1, 9999);
    const auto month = NumberWithin(pieces[1], 1, 12);
    const auto day = NumberWithin(pieces[2], 1, 31);
    if (!year || !month || !day) return std::nullopt;
    return BirthDate{*year, *month, *day};
}

std::optional<BirthDate> BirthDate::FromInput(std::string_view yearText, std::string_view monthText) {
    const auto year = NumberWithin(yearText, earliestYear, latestYear);
    const auto month = NumberWithin(monthText, 1, 12);
    if (!year || !month) return std::nullopt;
    const BirthDate date{*year, *month, 1};
    return date.ElapsedDays() >= 0 ? std::optional(date) : std::nullopt;
}

std::string BirthDate::ToString() const {
    return fmt::format("{:04}-{:02}-{:02}", year, month, day);
}

// Floors instead of truncating, so that a day to come is negative from its first hour: at 10:00 on
// 31 January, 1 February is 14 hours ahead and gives -1, where truncation would give 0 and
// FromInput would accept it.
int BirthDate::ElapsedDays() const {
    const TimeSpan elapsed = DateTime::UtcNow().ToLocalTime() - DateTime(year, month, day);
    return static_cast<int>(std::chrono::floor<std::chrono::days>(elapsed).count());
}

} // namespace orvane
