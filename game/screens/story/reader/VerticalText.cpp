/*
 * Sets one page's cells in vertical type, using glyphs that are rendered on demand into an atlas
 * of its own. Show only stores the page and the cells to come; the work happens in Draw, which
 * settles the glyph size in canvas pixels, draws the cells and then renders a few glyphs ahead.
 * GlyphOf is the one place where glyphs are made, so drawing and rendering ahead fill the same
 * map. That map and the atlas belong together and are emptied together.
 */
#include "game/screens/story/reader/VerticalText.h"

#include "engine/base/Services.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Typeface.h"
#include "engine/scene/ElementType.h"

namespace orvane {

namespace {

const auto verticalTextElement = ElementType::Part<VerticalText>("VerticalText");

constexpr std::u32string_view turned = U"「」『』（）｛｝［］〔〕〈〉《》【】()[]‘’“”〝〟ー－～〜＝＜＞：,";
constexpr std::u32string_view lines = U"…‥―—"; // They are turned too.
constexpr std::u32string_view smallKana = U"っゃゅょゎッャュョヮヵヶぁぃぅぇぉァィゥェォ";

constexpr FontWeight weight = FontWeight::Medium;
constexpr float baseline = -0.38f; // In font sizes from the middle of the cell.
constexpr int largestGlyph = 400;  // Pixels; larger ones are stretched.
constexpr std::size_t mostAtlasPages = 8;
constexpr int glyphsAheadPerFrame = 8;

} // namespace

VerticalText::Stance VerticalText::StanceOf(char32_t character) {
    constexpr float measuredAt = 40; // The font size for which the nudges are given.
    // 23/40 is 0.575 of a cell to the right and up. At size 40 the middle of the stop's square
    // thus moves from (-20, -20) to (3, 3), measured from the cell's corner.
    if (character == U'、' || character == U'。') return {.nudge = Vec2{23, 23} / measuredAt};
    if (smallKana.contains(character)) return {.nudge = Vec2{5, 5} / measuredAt};
    // The font leaves a gap between two of these, but in a book they are one line.
    if (lines.contains(character)) return {.isTurned = true, .stretch = character == U'—' ? 1 : 1.12f};
    return {.isTurned = turned.contains(character), .isMirrored = character == U'ー'};
}

void VerticalText::Show(std::vector<TextCell> page, int size, std::vector<TextCell> upcoming) {
    cells = std::move(page);
    cellsAhead = std::move(upcoming);
    fontSize = size;
    // Single glyphs are never dropped. The atlas may pass the limit while a page is drawn, and is
    // then emptied as a whole when the next page comes.
    if (atlas.PageCount() > mostAtlasPages) ForgetGlyphs();
}

void VerticalText::Draw(Painter& painter) {
    const int wanted = std::clamp<int>(std::lround(fontSize * painter.CanvasPixelScale()), 1, largestGlyph);
    // Regions and rects are kept in pixels of the old size, so they are useless at a new one. The
    // first Draw passes through here too, as pixelSize begins at 0.
    if (std::exchange(pixelSize, wanted) != wanted) ForgetGlyphs();
    for (const TextCell& cell : cells) DrawCell(painter, cell);
    RenderAhead();
}

void VerticalText::DrawCell(Painter& painter, const TextCell& cell) {
    const auto [first, second] = cell.characters;
    const Stance stance = StanceOf(first);
    // In font sizes. Two digits that advance 0.6 each give 1.2 and are squeezed to 1/1.2 of their
    // width; anything narrower than the cell keeps its width.
    const float width = GlyphOf(first).advance + (second ? GlyphOf(second).advance : 0);
    const Vec2 squeeze{1 / std::max(width, 1.f), cell.flattening};
    const Vec2 middle = cell.corner + (stance.nudge - Vec2{0.5f, 0.5f}) * Vec2{1, cell.flattening} * fontSize;
    const Transform plane = Transform::From(middle, 0, squeeze);
    // The turn is the inner transform, so the squeeze and the flattening act on the glyph as it
    // already stands in the cell.
    painter.SetPlane(
        stance.isTurned ? plane * Transform::From({}, -90, {stance.stretch, stance.isMirrored ? -1.f : 1.f}) : plane);

    // Exactly one pixel a pixel where that is near enough, for the sake of crisp edges.
    const float unitsPerPixel = pixelSize < largestGlyph ? 1 / painter.CanvasPixelScale() : fontSize / pixelSize;
    Vec2 pen = Vec2{-width / 2, baseline} * fontSize;
    for (const char32_t character : cell.characters) {
        const Glyph& glyph = GlyphOf(character);
        if (glyph.region.texture) {
            // The font's dots and dashes are made for lines of Latin, where they lie low.
            if (lines.contains(character)) pen.y = -glyph.rect.Center().y * unitsPerPixel;
            // Only the copy is snapped. The pen itself keeps its fraction, so rounding does not
            // add up from the first character to the second.
            const Vec2 at = painter.Snap(pen);
            painter.DrawRegion(glyph.region, {at + glyph.rect.min * unitsPerPixel, at + glyph.rect.max * unitsPerPixel},
                               GetColor());
        }
        pen.x += glyph.advance * fontSize;
    }
}

const VerticalText::Glyph& VerticalText::GlyphOf(char32_t character) {
    const auto [place, isNew] = glyphs.try_emplace(character);
    Glyph& glyph = place->second;
    // A new entry below the space stays empty, without texture or advance. This lets callers pass
    // the 0 of an unused second character.
    if (!isNew || character < U' ') return glyph;

    Typeface& typeface = Service<Typeface>();
    const Font::Glyph picture = typeface.Render(character, weight, {.pixelSize = pixelSize});
    ++glyphsRendered;
    // Set before the return for blanks, since a space has no bitmap but still takes up width.
    glyph.advance = typeface.Advance(character, weight);
    if (picture.bitmap.Width() == 0) return glyph;
    // The top is measured upwards from the baseline: a top of 30 and a height of 35 put the lower
    // edge at -5.
    const Vec2 lowerLeft(picture.left, picture.top - picture.bitmap.Height());
    glyph.rect = {lowerLeft, lowerLeft + Vec2(picture.bitmap.Width(), picture.bitmap.Height())};
    glyph.region = atlas.Add(picture.bitmap);
    return glyph;
}

void VerticalText::RenderAhead() {
    // Counted from the running total, so glyphs that this frame's cells needed do not use up the
    // allowance. Cells whose glyphs are known cost nothing. The limit is tested between cells, so
    // a pair can exceed it by one.
    const int limit = glyphsRendered + glyphsAheadPerFrame;
    for (; !cellsAhead.empty() && glyphsRendered < limit; cellsAhead.pop_back())
        for (const char32_t character : cellsAhead.back().characters) GlyphOf(character);
}

void VerticalText::ForgetGlyphs() {
    glyphs.clear();
    atlas = {};
}

} // namespace orvane
