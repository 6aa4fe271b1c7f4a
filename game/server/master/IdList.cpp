/*
 * Turns a bracketed list of ids into numbers by dropping the first and last characters, whatever
 * they are, and splitting the rest at commas. A piece that is no number keeps its place as an
 * empty optional: "[3, +4,,x]" gives 3, 4, none, none.
 */
#include "game/server/master/IdList.h"

#include <charconv>
#include <ranges>

namespace orvane {
namespace {

std::optional<int> ParseId(std::string_view piece) {
    constexpr std::string_view blanks = " \t\r\n";
    // For a piece of blanks alone, npos + 1 is 0, which leaves it empty.
    piece = piece.substr(0, piece.find_last_not_of(blanks) + 1);
    if (piece.empty()) return std::nullopt;
    piece.remove_prefix(piece.find_first_not_of(blanks));
    if (piece.starts_with('+')) piece.remove_prefix(1);

    int id = 0;
    const auto [end, error] = std::from_chars(piece.begin(), piece.end(), id);
    // Trailing characters, as in "12a", and values beyond an int both give none.
    return error == std::errc() && end == piece.end() ? std::optional(id) : std::nullopt;
}

} // namespace

std::vector<std::optional<int>> ParseIdList(std::string_view text) {
    std::vector<std::optional<int>> ids;
    if (text.size() < 2) return ids;
    for (const auto piece : std::views::split(text.substr(1, text.size() - 2), ','))
        ids.push_back(ParseId({piece.begin(), piece.end()}));
    return ids;
}

} // namespace orvane
