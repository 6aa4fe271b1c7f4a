/*
 * Tests and cleans typed text. Blanks and emoji are judged by whole characters, so the UTF-8 is
 * decoded first; tags are sought in the bytes, as "<" and ">" never occur inside a longer
 * character.
 */
#include "game/ui/ValueCheck.h"

#include "engine/base/Utf8.h"

#include <algorithm>

namespace orvane {

namespace {

constexpr std::u32string_view whiteSpace = U"\t\n\v\f\r \x85\xA0\u1680\u2000\u2001\u2002\u2003\u2004\u2005\u2006\u2007"
                                           U"\u2008\u2009\u200A\u2028\u2029\u202F\u205F\u3000";

bool IsEmoji(char32_t character) {
    return character > 0xFFFF || (character >= 0x2600 && character <= 0x26FF);
}

} // namespace

bool ValueCheck::IsBlank(std::string_view text) {
    return utf8::Decode(text).find_first_not_of(whiteSpace) == std::u32string::npos;
}

bool ValueCheck::HasHtmlTag(std::string_view text) {
    // Without a "<" the inner search gives `npos`, from where the outer one finds nothing, so a
    // lone ">" is no tag.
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
        // `TakeFirst` has removed the "<", so `tagEnd` counts from behind it: "a<b>c" becomes
        // "a*c", and "<<b>" becomes a single "*".
        if (tagEnd != text.npos) text.remove_prefix(tagEnd + 1);
        utf8::Append(clean, tagEnd != text.npos || IsEmoji(character) ? U'*' : character);
    }
    return clean;
}

} // namespace orvane
