#include "game/screens/story/reader/StoryText.h"

#include "engine/base/Ascii.h"
#include "engine/base/Utf8.h"

#include <algorithm>

namespace orvane {

namespace {

constexpr std::u32string_view closingMarks = U"）,]｝〉》」』】〟’”";
constexpr std::u32string_view openingMarks = U"（[｛〈《「『【〝‘“";
constexpr char32_t wideOffset = U'！' - U'!'; // From an ASCII character to its full-width twin.

char32_t Narrow(char32_t character) {
    return character >= U'！' && character <= U'～' ? character - wideOffset : character;
}

bool IsDigit(char32_t character) {
    return ascii::IsDigit(Narrow(character));
}

bool IsMark(char32_t character) {
    return Narrow(character) == U'!' || Narrow(character) == U'?';
}

StoryText::Kind KindOf(char32_t character) {
    using enum StoryText::Kind;
    if (character == U'\n') return LineBreak;
    if (character == U'、' || character == U'。') return Stop;
    if (closingMarks.contains(character)) return Closing;
    return openingMarks.contains(character) ? Opening : Plain;
}

} // namespace

StoryText::StoryText(std::string_view source) {
    const std::u32string decoded = utf8::Decode(source);
    const std::u32string_view text = decoded;
    pieces.reserve(text.size());
    for (std::size_t index = 0; index < text.size();) {
        const char32_t character = text[index];
        if (text.substr(index).starts_with(U"<pi"))
            index = TakeTag(text, index);
        else if (IsDigit(character) || IsMark(character))
            index = TakeRun(text, index, IsDigit(character) ? IsDigit : IsMark);
        else
            pieces.push_back({static_cast<int>(index++), KindOf(character), {character}});
    }
}

// "<pi_h111>": the fourth character is free, the fifth is the direction. A tag without its end takes all that follows.
std::size_t StoryText::TakeTag(std::u32string_view text, std::size_t index) {
    constexpr std::size_t directionPosition = 4;
    constexpr std::size_t idPosition = 5;
    const std::u32string_view tag = text.substr(index, text.find(U'>', index) - index);
    pieces.push_back({static_cast<int>(index), Kind::Picture});
    illustrations.push_back({"0" + utf8::Encode(tag.substr(std::min(idPosition, tag.size()))),
                             tag.size() > directionPosition && tag[directionPosition] == U'h'});
    return index + tag.size() + 1;
}

// One digit or mark is set in full width and two share a cell. Longer runs, and the text's last two characters, stand
// as they are written.
std::size_t StoryText::TakeRun(std::u32string_view text, std::size_t index, bool (*belongs)(char32_t)) {
    const std::size_t end = std::find_if_not(text.begin() + index, text.end(), belongs) - text.begin();
    const int first = static_cast<int>(index);
    if (end - index > 2 || index + 2 >= text.size())
        for (; index < end; ++index) pieces.push_back({static_cast<int>(index), Kind::Plain, {text[index]}});
    else if (end - index == 2)
        pieces.push_back({first, Kind::Plain, {Narrow(text[index]), Narrow(text[index + 1])}});
    else
        pieces.push_back({first, Kind::Plain, {Narrow(text[index]) + wideOffset}});
    return end;
}

} // namespace orvane
