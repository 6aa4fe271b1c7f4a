/*
 * Finds the font for a character and takes its advance or its picture from there. Both public
 * methods go through `FontFor`, so measuring and drawing agree on the font. Fonts are opened when
 * first needed and then kept.
 */
#include "engine/draw/Typeface.h"

#include "engine/base/Log.h"
#include "engine/data/AssetLibrary.h"

#include <utility>

namespace orvane {
namespace {

// In the order of `FontWeight`, whose values are the index here and in `spareThickening`.
constexpr std::string_view namesByWeight[] = {"Mplus1-Medium", "Mplus1-Bold", "Mplus1-ExtraBold", "Mplus1-Black"};
constexpr std::string_view spareName = "VL-Gothic-Regular";
// The spare font has one weight; this much, in font sizes, makes its strokes as thick as the others'.
constexpr float spareThickening[] = {0.02f, 0.05f, 0.065f, 0.08f};

const Font* Open(std::shared_ptr<const Font>& font, std::string_view name) {
    if (!font) font = AssetLibrary::Find<Font>(name);
    if (!font && !AssetLibrary::Has<Font>(name))
        Log::ErrorOnce(fmt::format("No open archive holds the font \"{}\"", name));
    return font.get();
}

} // namespace

float Typeface::Advance(char32_t character, FontWeight weight) {
    const Font* font = FontFor(character, weight);
    return font ? font->Advance(character) : 1;
}

Font::Glyph Typeface::Render(char32_t character, FontWeight weight, Font::Look look) {
    const Font* font = FontFor(character, weight);
    if (!font) return {};
    // For Bold at a pixel size of 40 this is 40 * 0.05 = 2.
    if (font == spare.get()) look.thickening = look.pixelSize * spareThickening[std::to_underlying(weight)];
    return font->Render(character, look);
}

const Font* Typeface::FontFor(char32_t character, FontWeight weight) {
    const auto index = std::to_underlying(weight);
    const Font* font = Open(byWeight[index], namesByWeight[index]);
    // Without the weight's own font, the spare one serves even characters that it lacks. Further
    // down it must have the character, else the weight's font keeps it.
    if (!font) return AssetLibrary::Has<Font>(spareName) ? Open(spare, spareName) : nullptr;
    if (font->Has(character)) return font;
    return Open(spare, spareName) && spare->Has(character) ? spare.get() : font;
}

} // namespace orvane
