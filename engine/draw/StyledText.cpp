/*
 * Turns markup into a flat list of characters, each with its own size, weight, slant and colour.
 * ApplyTags takes either a tag or a shown character off the front of the source; tags change the
 * state in OpenTags, and a character gets that state as it stands at that moment.
 */
#include "engine/draw/StyledText.h"

#include "engine/base/MarkupTag.h"

#include <charconv>

namespace orvane {
namespace {

std::optional<Color> ParseColor(std::string_view value) {
    constexpr std::pair<std::string_view, std::uint32_t> named[] = {
        {"black", 0x000000}, {"blue", 0x0000FF},  {"green", 0x008000}, {"grey", 0x808080},
        {"red", 0xFF0000},   {"white", 0xFFFFFF}, {"yellow", 0xFFFF00}};
    for (const auto& [name, rgb] : named)
        if (name == value) return Color::FromHex(rgb);
    return Color::Parse(value);
}

// The tags that are open. One with a value that cannot be read changes nothing, but is closed like any other.
class OpenTags {
public:
    explicit OpenTags(const TextStyle& style) : style(style), sizes{style.size} {}

    void Apply(std::string_view tag) {
        // Without a '=' npos + 1 is 0, so the value is the whole tag, which the branches for such
        // tags do not read.
        const std::string_view value = tag.substr(tag.find('=') + 1);
        if (tag.starts_with("color=")) {
            const auto color = ParseColor(value);
            colors.push_back(color ? color : colors.back());
        } else if (tag.starts_with("size=")) {
            int size = 0;
            // Text that is no number leaves 0, so the size in force is pushed again for /size to
            // remove.
            std::from_chars(value.data(), value.data() + value.size(), size);
            sizes.push_back(size > 0 ? size : sizes.back());
        } else if (tag == "/color") {
            if (colors.size() > 1) colors.pop_back();
        } else if (tag == "/size") {
            if (sizes.size() > 1) sizes.pop_back();
        } else {
            // Depths, not flags: after b, b, /b the text is still bold. A stray closing tag stays
            // at 0.
            int& depth = tag.ends_with('b') ? bold : italic;
            depth = std::max(depth + (tag.starts_with('/') ? -1 : 1), 0);
        }
    }

    StyledCharacter Style(char32_t character) const {
        const FontWeight heavier = style.weight == FontWeight::Medium ? FontWeight::ExtraBold : FontWeight::Black;
        return {character, sizes.back(), bold > 0 ? heavier : style.weight, style.italic || italic > 0, colors.back()};
    }

private:
    const TextStyle& style;
    std::vector<float> sizes;
    // The first entry is never popped, so back() is valid. Null means that no tag has set a
    // colour.
    std::vector<std::optional<Color>> colors{std::nullopt};
    int bold = 0;
    int italic = 0;
};

} // namespace

std::vector<StyledCharacter> ApplyTags(const Markup& markup, const TextStyle& style, std::size_t most) {
    std::vector<StyledCharacter> characters;
    OpenTags tags(style);
    for (std::string_view rest = markup.Source(); !rest.empty() && characters.size() < most;) {
        if (const auto tag = TakeStyleTag(rest))
            tags.Apply(*tag);
        else
            characters.push_back(tags.Style(TakeShownCharacter(rest)));
    }
    return characters;
}

} // namespace orvane
