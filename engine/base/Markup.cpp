#include "engine/base/Markup.h"

#include <algorithm>
#include <charconv>

namespace orvane {

namespace {

constexpr std::string_view lessThanTag = "<lt>";

// The length of the colour or style tag that `text` starts with; 0 when it starts with none.
std::size_t StyleTagLength(std::string_view text) {
    const std::size_t end = text.starts_with('<') ? text.find('>') : text.npos;
    if (end == text.npos) return 0;
    std::string tag(text.substr(1, end - 1));
    for (char& letter : tag)
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    constexpr std::string_view bareTags[] = {"b", "i", "/b", "/i", "/color", "/size"};
    const bool known = std::ranges::count(bareTags, tag) || tag.starts_with("color=") || tag.starts_with("size=");
    return known ? end + 1 : 0;
}

} // namespace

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
    for (std::string_view rest = source; !rest.empty();) {
        if (const std::size_t tag = StyleTagLength(rest)) {
            rest.remove_prefix(tag);
            continue;
        }
        text += rest.front();
        rest.remove_prefix(rest.starts_with(lessThanTag) ? lessThanTag.size() : 1);
    }
    return text;
}

Markup FillPlaces(const Markup& pattern, std::initializer_list<Markup> arguments) {
    std::string filled;
    const char* end = pattern.Source().data() + pattern.Source().size();
    for (const char* next = pattern.Source().data(); next != end; ++next) {
        std::size_t index = arguments.size();
        const char* close = *next == '{' ? std::from_chars(next + 1, end, index).ptr : end;
        if (close != end && *close == '}' && index < arguments.size()) {
            filled += arguments.begin()[index].Source();
            next = close;
        } else {
            filled += *next;
        }
    }
    return Markup(std::move(filled));
}

} // namespace orvane
