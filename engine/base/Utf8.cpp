/*
 * Converts between UTF-8 and code points, and measures text in UTF-16 units. Reading and writing
 * each go through one function, `TakeFirst` and `Append`, so malformed input and invalid code
 * points become the replacement character everywhere.
 */
#include "engine/base/Utf8.h"

#include <bit>

namespace orvane::utf8 {

namespace {

constexpr char32_t replacement = 0xFFFD;

bool IsCharacter(char32_t code) {
    return code <= 0x10FFFF && (code < 0xD800 || code > 0xDFFF);
}

int EncodedLength(char32_t character) {
    return character < 0x80 ? 1 : character < 0x800 ? 2 : character < 0x10000 ? 3 : 4;
}

std::size_t Utf16Units(char32_t character) {
    return character > 0xFFFF ? 2 : 1;
}

} // namespace

// `text` must not be empty. On a malformed sequence only the lead byte is consumed, so reading
// resumes at the very next byte.
char32_t TakeFirst(std::string_view& text) {
    const auto lead = static_cast<unsigned char>(text.front());
    text.remove_prefix(1);
    if (lead < 0x80) return lead;

    const int length = std::countl_one(lead);
    if (length < 2 || length > 4 || text.size() < static_cast<std::size_t>(length - 1)) return replacement;
    // Keeps the lead's payload bits: for E2 82 AC the length is 3, 0xE2 & 0x0F gives 2, and the
    // two following bytes make it 0x20AC.
    char32_t character = lead & (0x7F >> length);
    for (const char next : text.substr(0, length - 1)) {
        if ((next & 0xC0) != 0x80) return replacement;
        character = character << 6 | (next & 0x3F);
    }
    // Refuses overlong forms as well: C0 80 decodes to 0, which needs one byte, not two.
    if (!IsCharacter(character) || EncodedLength(character) != length) return replacement;
    text.remove_prefix(length - 1);
    return character;
}

void Append(std::string& text, char32_t character) {
    if (!IsCharacter(character)) character = replacement;
    const int length = EncodedLength(character);
    // The cast below keeps the low byte: for length 3, 0xFF00 >> 3 is 0x1FE0, which leaves 0xE0.
    const unsigned leadBits = length == 1 ? 0 : 0xFF00 >> length;
    text += static_cast<char>(leadBits | character >> 6 * (length - 1));
    for (int rest = length - 2; rest >= 0; --rest) text += static_cast<char>(0x80 | (character >> 6 * rest & 0x3F));
}

std::u32string Decode(std::string_view text) {
    std::u32string characters;
    while (!text.empty()) characters += TakeFirst(text);
    return characters;
}

std::string Encode(std::u32string_view characters) {
    std::string text;
    for (const char32_t character : characters) Append(text, character);
    return text;
}

std::size_t Utf16Length(std::string_view text) {
    std::size_t units = 0;
    while (!text.empty()) units += Utf16Units(TakeFirst(text));
    return units;
}

std::string_view Utf16Prefix(std::string_view text, std::size_t units) {
    for (std::string_view rest = text; !rest.empty();) {
        const std::size_t taken = text.size() - rest.size();
        const std::size_t needed = Utf16Units(TakeFirst(rest));
        // A character that needs two units is never split: "a" and an emoji, cut at 2 units, give
        // just "a".
        if (needed > units) return text.substr(0, taken);
        units -= needed;
    }
    return text;
}

} // namespace orvane::utf8
