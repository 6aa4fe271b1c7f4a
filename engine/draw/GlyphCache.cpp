#include "engine/draw/GlyphCache.h"

#include "engine/base/Services.h"
#include "engine/draw/FreshPixels.h"
#include "engine/draw/Typeface.h"

namespace orvane {
namespace {

// To find a letter and its contour takes as long as to decode so many pixels of a picture.
constexpr float pixelsForAContour = 2000;

float PixelsFor(const GlyphCache::Key& key) {
    const float side = key.pixelSize + key.outlineQuarters / 2.f;
    return side * side + pixelsForAContour;
}

} // namespace

const GlyphCache::Entry& GlyphCache::Get(const Key& key) {
    if (const auto found = entries.find(key); found != entries.end()) return found->second;
    if (!FreshPixels::Take(PixelsFor(key))) return blank;

    const Font::Glyph glyph = Service<Typeface>().Render(
        key.character, key.weight,
        {.pixelSize = key.pixelSize, .outline = key.outlineQuarters / 4.f, .italic = key.italic});
    if (glyph.bitmap.Width() == 0) return entries[key];

    TextureRegion region = atlas.Add(glyph.bitmap);
    if (atlas.PageCount() > 1) {
        // A new atlas leaves the old page as it is, for the quads that are already in a batch.
        entries.clear();
        atlas = {};
        region = atlas.Add(glyph.bitmap);
    }
    const Rect rect{{float(glyph.left), float(glyph.top - glyph.bitmap.Height())},
                    {float(glyph.left + glyph.bitmap.Width()), float(glyph.top)}};
    return entries[key] = {std::move(region), rect};
}

std::size_t GlyphCache::Hash::operator()(const Key& key) const {
    return std::size_t(key.character) ^ std::size_t(key.pixelSize) << 21 ^ std::size_t(key.outlineQuarters) << 32 ^
           std::size_t(key.weight) << 44 ^ std::size_t(key.italic) << 47;
}

} // namespace orvane
