/*
 * Walks the text from piece to piece and swaps one character wherever the operator stands in plain
 * code. At each position the length functions tell whether a long bracket, a comment or a quoted
 * string begins there, and the walk jumps over it whole. The copy keeps the length of the input.
 */
#include "game/framework/script/LuaDialect.h"

#include <algorithm>

namespace orvane {
namespace {

// Each of these gives the length of the piece that the text starts with, or 0. One that is not closed takes the rest.

std::size_t LongBracketLength(std::string_view text) {
    if (!text.starts_with('[')) return 0;
    const std::size_t second = text.find_first_not_of('=', 1);
    // In "[==[" the second bracket is at 3, so the closing piece gets two equals signs. An index
    // such as "[1]" stops here.
    if (second == text.npos || text[second] != '[') return 0;
    const std::string closing = ']' + std::string(second - 1, '=') + ']';
    const std::size_t end = text.find(closing, second);
    return end == text.npos ? text.size() : end + closing.size();
}

std::size_t CommentLength(std::string_view text) {
    if (!text.starts_with("--")) return 0;
    if (const std::size_t length = LongBracketLength(text.substr(2))) return 2 + length;
    return std::min(text.find_first_of("\r\n"), text.size());
}

std::size_t QuoteLength(std::string_view text) {
    if (!text.starts_with('"') && !text.starts_with('\'')) return 0;
    std::size_t end = 1;
    while (end < text.size() && text[end] != text.front()) end += text[end] == '\\' ? 2 : 1;
    return std::min(end + 1, text.size());
}

} // namespace

std::string ToStockLua(std::string_view script) {
    std::string stock(script);
    for (std::size_t at = 0; at < script.size();) {
        const std::string_view rest = script.substr(at);
        if (rest.starts_with("!=")) stock[at] = '~';
        // At least 1, so that ordinary characters move the walk on too.
        at += std::max({LongBracketLength(rest), CommentLength(rest), QuoteLength(rest), 1uz});
    }
    return stock;
}

} // namespace orvane
