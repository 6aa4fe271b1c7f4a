#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace orvane {

// A buyer's date of birth. Its age goes by the device's calendar.
struct BirthDate {
    // Three integers, as "2001-02-03".
    static std::optional<BirthDate> Parse(std::string_view text);
    // The first day of a month that the player has typed; nothing unless that is a month from 1900 until now.
    static std::optional<BirthDate> FromInput(std::string_view year, std::string_view month);

    std::string ToString() const;
    // Negative for a day to come.
    int ElapsedDays() const;
    // Every 365 days are a year.
    int Age() const { return ElapsedDays() / 365; }

    int year = 2000;
    int month = 1;
    int day = 1;
};

} // namespace orvane
