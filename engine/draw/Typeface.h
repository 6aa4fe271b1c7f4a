#pragma once

#include "engine/draw/Font.h"
#include "engine/draw/TextStyle.h"

namespace orvane {

// The game's fonts, from the open archives: one for each weight, and a spare one for the signs and full-width letters
// that those lack. A missing or damaged font is logged once, and the spare one stands in for it; without that too,
// characters are blanks as wide as a kanji.
class Typeface {
public:
    float Advance(char32_t character, FontWeight weight); // In font sizes.
    Font::Glyph Render(char32_t character, FontWeight weight, Font::Look look);

private:
    const Font* FontFor(char32_t character, FontWeight weight);

    std::shared_ptr<const Font> byWeight[4];
    std::shared_ptr<const Font> spare;
};

} // namespace orvane
