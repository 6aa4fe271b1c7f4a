#pragma once

#include <algorithm>
#include <string_view>

// The letters A to Z and the digits alone, whatever the machine's locale: for names of headers, tags and the like.
namespace orvane::ascii {

constexpr bool IsDigit(char32_t character) {
    return character >= '0' && character <= '9';
}

constexpr char ToLower(char letter) {
    return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a') : letter;
}

constexpr bool EqualsIgnoringCase(std::string_view one, std::string_view other) {
    return std::ranges::equal(one, other, {}, ToLower, ToLower);
}

} // namespace orvane::ascii
