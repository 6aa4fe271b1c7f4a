/*
 * Cuts a bracketed, comma-separated text into optional ids, one for each piece.
 */
#include "game/data/master/IdList.h"

#include "engine/base/Parsing.h"

#include <ranges>

namespace orvane {
namespace {

std::optional<int> ParseId(std::string_view piece) {
    piece = Trimmed(piece);
    // "+12" reads as 12.
    if (piece.starts_with('+')) piece.remove_prefix(1);

    return ParseNumber<int>(piece);
}

} // namespace

std::vector<std::optional<int>> ParseIdList(std::string_view text) {
    std::vector<std::optional<int>> ids;
    if (text.size() < 2) return ids;
    // "[]" has no pieces and gives an empty list, while "[,]" gives two absent ids.
    for (const auto piece : std::views::split(text.substr(1, text.size() - 2), ','))
        ids.push_back(ParseId({piece.begin(), piece.end()}));
    return ids;
}

} // namespace orvane
