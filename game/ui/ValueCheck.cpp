#include "game/ui/ValueCheck.h"

#include "engine/base/Utf8.h"

#include <algorithm>

namespace orvane {

namespace {

bool IsEmoji(char32_t character) {
    return character > 0xFFFF || (character >= 0x2600 && character <= 0x26FF);
}

} // namespace

bool ValueCheck::HasHtmlTag(std::string_view text) {
    return text.find('>', text.find('<')) != text.npos;
}

bool ValueCheck::HasEmoji(std::string_view text) {
    return std::ranges::any_of(utf8::Decode(text), IsEmoji);
}

std::string ValueCheck::InputStringConvert(std::string_view text) {
    std::string clean;
    while (!text.empty()) {
        const char32_t character = utf8::TakeFirst(text);
        const std::size_t tagEnd = character == '<' ? text.find('>') : text.npos;
        if (tagEnd != text.npos) text.remove_prefix(tagEnd + 1);
        utf8::Append(clean, tagEnd != text.npos || IsEmoji(character) ? U'*' : character);
    }
    return clean;
}

} // namespace orvane
