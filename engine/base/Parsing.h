#pragma once

// Taking texts apart, whatever the machine's locale. The pieces are views into the text that was given.

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>
#include <string_view>
#include <vector>

namespace orvane {

// Nothing unless the whole text is one finite number that fits the type. An integer may be given a base.
template <class Number, class... Base> std::optional<Number> ParseNumber(std::string_view text, Base... base) {
    Number number{};
    const char* const end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number, base...);
    if constexpr (std::is_floating_point_v<Number>)
        if (!std::isfinite(number)) return std::nullopt; // "nan" and "inf" are read too.
    return error == std::errc() && stop == end ? std::optional(number) : std::nullopt;
}

// Without the spaces, tabs and line ends at both ends.
constexpr std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n";
    text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    return text.substr(0, text.find_last_not_of(blanks) + 1);
}

// Empty pieces count: there is always one more than there are separators.
inline std::vector<std::string_view> SplitAt(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    for (std::size_t start = 0; start <= text.size(); start += pieces.back().size() + 1)
        pieces.push_back(text.substr(start, text.find(separator, start) - start));
    return pieces;
}

// What stands between runs of these separators; no word is empty.
inline std::vector<std::string_view> SplitWords(std::string_view text, std::string_view separators = " ") {
    std::vector<std::string_view> words;
    for (std::size_t start = 0; (start = text.find_first_not_of(separators, start)) != text.npos;)
        start += words.emplace_back(text.substr(start, text.find_first_of(separators, start) - start)).size();
    return words;
}

} // namespace orvane
