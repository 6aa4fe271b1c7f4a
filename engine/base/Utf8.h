#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace orvane::utf8 {

// Takes the first character off a text that is not empty. A damaged byte reads as U+FFFD.
char32_t TakeFirst(std::string_view& text);
void Append(std::string& text, char32_t character);

std::u32string Decode(std::string_view text);
std::string Encode(std::u32string_view characters);

// Lengths that players see limited are counted in UTF-16 units: a character beyond U+FFFF counts twice.
std::size_t Utf16Length(std::string_view text);
// The longest start of `text` that has at most `units` of them; no character is cut in two.
std::string_view Utf16Prefix(std::string_view text, std::size_t units);

} // namespace orvane::utf8
