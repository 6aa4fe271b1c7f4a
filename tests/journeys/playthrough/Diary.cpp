/*
 * Collects the lines of a playthrough in memory, and writes them to a text file named after the
 * title when the diary is destroyed.
 */
#include "tests/journeys/playthrough/Diary.h"

#include "tests/support/TestDate.h"

#include <filesystem>
#include <fmt/format.h>
#include <fstream>

namespace orvane::test {

Diary::~Diary() {
    const std::filesystem::path folder = std::filesystem::path(ORVANE_SOURCE_DIR) / "build/diaries";
    std::filesystem::create_directories(folder);
    std::ofstream file(folder / (title + ".txt"));
    for (const std::string& line : lines) file << line << '\n';
}

// The tests' clock starts at nine in the morning.
void Diary::Note(std::int64_t time, std::string line) {
    // A note 15 hours after testDate gives 900 + 540 = 1440 minutes, so it reads day 2, 00:00.
    const std::int64_t minutes = (time - testDate) / 60 + 9 * 60;
    lines.push_back(fmt::format("day {:2} {:02}:{:02}  {}", minutes / 1440 + 1, minutes / 60 % 24, minutes % 60, line));
}

} // namespace orvane::test
