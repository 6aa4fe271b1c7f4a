/*
 * Reads and builds text with style tags. The two `Take` functions consume the front of a view, and
 * `PlainText` alternates between them: style tags are dropped, and what is left is decoded one
 * character at a time. `Plain` does the opposite and escapes each "<", so its result contains no
 * style tag.
 */
#include "engine/base/Markup.h"

#include "engine/base/Ascii.h"
#include "engine/base/MarkupTag.h"
#include "engine/base/Utf8.h"

#include <algorithm>
#include <charconv>

namespace orvane {

namespace {

constexpr std::string_view lessThanTag = "<lt>";
constexpr std::size_t longestTag = 64; // Also with blanks in it.

} // namespace

std::optional<std::string> TakeStyleTag(std::string_view& source) {
    // The limit includes both brackets, so a stray "<" does not cause a search through the whole
    // text.
    const std::size_t end = source.starts_with('<') ? source.substr(0, longestTag).find('>') : source.npos;
    if (end == source.npos) return std::nullopt;
    std::string tag(source.substr(1, end - 1));
    // Lower case lets "<B>" match; the value after "color=" is lowered as well.
    std::ranges::transform(tag, tag.begin(), ascii::ToLower);
    constexpr std::string_view bareTags[] = {"b", "i", "/b", "/i", "/color", "/size"};
    // Anything else, "<lt>" included, leaves `source` untouched, so the caller can read it as
    // shown characters.
    if (!std::ranges::count(bareTags, tag) && !tag.starts_with("color=") && !tag.starts_with("size="))
        return std::nullopt;
    source.remove_prefix(end + 1);
    return tag;
}

char32_t TakeShownCharacter(std::string_view& source) {
    if (!source.starts_with(lessThanTag)) return utf8::TakeFirst(source);
    source.remove_prefix(lessThanTag.size());
    return U'<';
}

Markup Markup::Plain(std::string_view text) {
    std::string source;
    for (const char byte : text) {
        if (byte == '<')
            source += lessThanTag;
        else
            source += byte;
    }
    return Markup(std::move(source));
}

std::string Markup::PlainText() const {
    std::string text;
    for (std::string_view rest = source; !rest.empty();)
        if (!TakeStyleTag(rest)) utf8::Append(text, TakeShownCharacter(rest));
    return text;
}

Markup FillPlaces(const Markup& pattern, std::initializer_list<Markup> arguments) {
    std::string filled;
    const char* end = pattern.Source().data() + pattern.Source().size();
    for (const char* next = pattern.Source().data(); next != end; ++next) {
        // Starts out of range, and `from_chars` leaves it so when it finds no number or one too
        // large. Thus "{}" stays as it is, as does "{2}" with two arguments.
        std::size_t index = arguments.size();
        const char* close = *next == '{' ? std::from_chars(next + 1, end, index).ptr : end;
        if (close != end && *close == '}' && index < arguments.size()) {
            filled += arguments.begin()[index].Source();
            // Goes on after the closing brace of the pattern. The inserted text is not scanned, so
            // a "{0}" inside an argument is not filled.
            next = close;
        } else {
            filled += *next;
        }
    }
    return Markup(std::move(filled));
}

} // namespace orvane
