/*
 * Opens a typeface from memory with FreeType, and measures and draws its characters one at a time.
 * Each font has its own library and face. Render takes an outline through thickening, slant and
 * stroke to a map of coverage, which ToWhite turns into white pixels. Render and Advance are const
 * but change the face's glyph slot and the table of advances, so calls on one font must not
 * overlap.
 */
#include "engine/draw/Font.h"

#include "engine/base/Log.h"

#include <fmt/format.h>
#include <freetype/freetype.h>
#include <freetype/ftadvanc.h>
#include <freetype/ftglyph.h>
#include <freetype/ftoutln.h>
#include <freetype/ftstroke.h>

namespace orvane {
namespace {

constexpr FT_Matrix italicSlant{0x10000, 0x3600, 0, 0x10000}; // 12 degrees, in 16.16 fixed point.

void Stroke(FT_Library library, FT_Glyph& glyph, float radius) {
    FT_Stroker stroker;
    if (FT_Stroker_New(library, &stroker)) return;
    // FreeType counts in 64ths of a pixel: a radius of 1.5 is passed as 96.
    FT_Stroker_Set(stroker, FT_Fixed(radius * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    FT_Glyph_Stroke(&glyph, stroker, true);
    FT_Stroker_Done(stroker);
}

// Damaged tables can make a glyph of gigabytes.
bool IsOutOfMeasure(const FT_Glyph_Metrics& metrics, int pixelSize) {
    constexpr FT_Pos mostFontSizes = 6;
    // The metrics are in 64ths of a pixel too. At a pixel size of 20, a glyph more than 120 pixels
    // wide or high is refused.
    return std::max(metrics.width, metrics.height) / 64 > mostFontSizes * pixelSize;
}

// With one transparent pixel all round, so that its edges stay soft when it is turned or scaled.
Font::Glyph ToWhite(const FT_BitmapGlyphRec& rendered) {
    const FT_Bitmap& cover = rendered.bitmap;
    // A space ends here, as a glyph whose bitmap has no width.
    if (cover.width == 0 || cover.rows == 0 || cover.pixel_mode != FT_PIXEL_MODE_GRAY) return {};
    Bitmap bitmap(cover.width + 2, cover.rows + 2);
    for (int y = 0; y < int(cover.rows); ++y) {
        auto* pixels = reinterpret_cast<std::uint32_t*>(bitmap.Row(y + 1)) + 1;
        // Copies the coverage into all four channels, 0x80 to 0x80808080: white with its alpha
        // multiplied in, whatever the order of the channels.
        for (unsigned x = 0; x < cover.width; ++x) pixels[x] = cover.buffer[y * cover.pitch + x] * 0x01010101u;
    }
    // The border moves the upper left corner one pixel out to the left and up.
    return {std::move(bitmap), rendered.left - 1, rendered.top + 1};
}

} // namespace

std::expected<std::shared_ptr<const Font>, std::string> Font::Load(SharedBytes bytes, std::string_view file) {
    // From here on the destructor cleans up on every early return.
    const std::shared_ptr<Font> font(new Font);
    font->file = file;
    font->bytes = std::move(bytes);
    FT_Error error = FT_Init_FreeType(&font->library);
    if (!error)
        error = FT_New_Memory_Face(font->library, reinterpret_cast<const FT_Byte*>(font->bytes.view.data()),
                                   FT_Long(font->bytes.view.size()), 0, &font->face);
    if (error) return std::unexpected(fmt::format("{}: damaged font tables (FreeType error {:#x})", file, error));
    if (!FT_IS_SCALABLE(font->face)) return std::unexpected(fmt::format("{}: the font has no outlines", file));
    return font;
}

Font::~Font() {
    // This frees the face as well.
    if (library) FT_Done_FreeType(library);
}

bool Font::Has(char32_t character) const {
    return FT_Get_Char_Index(face, character) != 0;
}

float Font::Advance(char32_t character) const {
    // The new entry starts at 0. If FreeType gives no advance, that 0 stays and the character is
    // not asked for again.
    const auto [entry, isNew] = advances.try_emplace(character);
    FT_Fixed units = 0;
    if (isNew && !FT_Get_Advance(face, FT_Get_Char_Index(face, character), FT_LOAD_NO_SCALE, &units))
        entry->second = float(units) / face->units_per_EM;
    return entry->second;
}

Font::Glyph Font::Render(char32_t character, const Look& look) const {
    if (FT_Set_Pixel_Sizes(face, 0, look.pixelSize) ||
        FT_Load_Char(face, character, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) ||
        IsOutOfMeasure(face->glyph->metrics, look.pixelSize)) {
        Log::ErrorOnce(fmt::format("{}: the outlines of some glyphs are damaged", file));
        return {};
    }
    FT_Outline& contour = face->glyph->outline;
    const auto thickening = FT_Pos(look.thickening * 64);
    FT_Outline_Embolden(&contour, thickening);
    // Emboldening grows the outline to the right and upwards; moving it back by half spreads the
    // growth evenly around the old contour.
    FT_Outline_Translate(&contour, -thickening / 2, -thickening / 2);
    if (look.italic) FT_Outline_Transform(&contour, &italicSlant);

    FT_Glyph glyph;
    if (FT_Get_Glyph(face->glyph, &glyph)) return {};
    if (look.outline > 0) Stroke(library, glyph, look.outline);
    // On success the bitmap replaces the outline glyph, on failure the outline stays; either way
    // `glyph` is freed once below.
    const bool failed = FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true);
    Glyph result = failed ? Glyph{} : ToWhite(*reinterpret_cast<FT_BitmapGlyph>(glyph));
    FT_Done_Glyph(glyph);
    return result;
}

} // namespace orvane
