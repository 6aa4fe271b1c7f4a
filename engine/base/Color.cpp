/*
 * Reads a colour from hexadecimal text and refuses anything else.
 */
#include "engine/base/Color.h"

#include <charconv>

namespace orvane {

std::optional<Color> Color::Parse(std::string_view text) {
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return std::nullopt;
    std::uint32_t value = 0;
    const char* end = text.data() + text.size();
    if (std::from_chars(text.data() + 1, end, value, 16).ptr != end) return std::nullopt;
    // "#FF800040" gives the colour 0xFF8000 and an alpha of 64.
    return text.size() == 7 ? FromHex(value) : FromHex(value >> 8, value & 255);
}

} // namespace orvane
