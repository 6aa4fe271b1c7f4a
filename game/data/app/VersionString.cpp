/*
 * Packs a dotted version into one integer, so that two versions compare as numbers. A part that
 * does not parse, or a count of parts other than one to three, gives -1.
 */
#include "game/data/app/VersionString.h"

#include "engine/base/Parsing.h"

#include <ranges>
#include <string>
#include <vector>

namespace orvane {

int VersionString::ConvertToInt(std::string_view version) {
    std::vector<int> numbers;
    for (const auto part : std::views::split(version, '.')) {
        std::string digits(part.begin(), part.end());
        if (numbers.size() == 2) std::erase_if(digits, [](char letter) { return letter < '0' || letter > '9'; });
        const auto number = ParseNumber<int>(digits);
        if (!number) return -1;
        numbers.push_back(*number);
    }
    switch (numbers.size()) {
    case 1: return numbers[0];
    case 2: return numbers[0] << 16 | numbers[1];
    case 3: return numbers[0] << 24 | numbers[1] << 12 | numbers[2];
    default: return -1;
    }
}

int VersionString::CompareVersion(std::string_view latest, std::string_view current) {
    const int a = ConvertToInt(latest), b = ConvertToInt(current);
    // The difference of the two tests is 1, 0 or -1: for 0x1002004 against 0x1002003 it is 1 - 0.
    return (a > b) - (a < b);
}

} // namespace orvane
