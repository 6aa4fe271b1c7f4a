#pragma once

#include <algorithm>
#include <string_view>

// The letters A to Z and the digits alone, whatever the machine's locale: for names of headers, tags and the like.
namespace orvane::ascii {

constexpr bool IsDigit(char32_t character) {
    return character >= '0' && character <= '9';
}

constexpr bool IsLetter(char32_t character) {
    return (character >= 'a' && character <= 'z') || (character >= 'A' && character <= 'Z');
}

constexpr char ToLower(char letter) {
    return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a') : letter;
}

constexpr char ToUpper(char letter) {
    return letter >= 'a' && letter <= 'z' ? static_cast<char>(letter - 'a' + 'A') : letter;
}

constexpr bool EqualsIgnoringCase(std::string_view one, std::string_view other) {
    return std::ranges::equal(one, other, {}, ToLower, ToLower);
}

} // namespace orvane::ascii
