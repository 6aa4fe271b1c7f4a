#include "engine/draw/TextLayout.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/base/Utf8.h"
#include "engine/draw/GlyphCache.h"
#include "engine/draw/LineBreaking.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Typeface.h"

#include <limits>
#include <utility>

namespace orvane {
namespace {

// In font sizes. A line is as high as the square of a kanji; the padding above and below a text is for accents and
// descenders, and may stick out of the box.
constexpr float ascent = 0.88f;
constexpr float padding = 0.1f;

constexpr float unlimited = std::numeric_limits<float>::infinity();
constexpr float slack = 0.01f;       // Units; a text must fit the width that it asked for itself.
constexpr int longestPhrase = 8;     // Letters that may move down to the last line of a paragraph.
constexpr float largestShrunk = 200; // Shrinking tries size after size, from here at most.
// Pixels; larger ones are stretched. With its edge a letter still fits on a page with others.
constexpr float largestGlyph = 320, largestWithEdge = 400;

// Of all texts together: any of them may show a name that somebody has made a million letters long. The sample's
// fullest screens have some thousand.
constexpr std::size_t mostLetters = 150'000;
constexpr std::size_t leastLetters = 200; // For each, however many there are: one may be the way out.

struct LettersInAll {
    std::shared_ptr<std::size_t> count = std::make_shared<std::size_t>(0);
};

float AdvanceOf(char32_t character, FontWeight weight) {
    if (character < U' ') return character == U'\t' ? 1 : 0;
    return Service<Typeface>().Advance(character, weight);
}

// Pixels a unit in which to render glyphs. In a few steps only, or a text that grows would fill the cache each frame.
float GlyphDensity(const Painter& painter) {
    const float scale = std::max(painter.PixelScale() / painter.CanvasPixelScale(), 0.25f);
    return painter.CanvasPixelScale() * std::exp2(std::ceil(2 * std::log2(scale) - 0.3f) / 2);
}

} // namespace

TextLayout::TextLayout(const Markup& markup, const TextStyle& style, Vec2 box)
    : style(style), box(box), lettersInAll(Service<LettersInAll>().count) {
    const std::size_t room = std::max(mostLetters - std::min(*lettersInAll, mostLetters), leastLetters);
    for (const StyledCharacter& styled : ApplyTags(markup, style, room))
        letters.push_back({styled, AdvanceOf(styled.character, styled.weight)});
    *lettersInAll += letters.size();
    if (letters.size() == room)
        Log::ErrorOnce(fmt::format("The texts have more than {} letters, so the rest is left out", mostLetters));

    const float width = style.wrap && box.x > 0 ? box.x : unlimited;
    BreakLines(unlimited);
    preferredSize.x = Extent(lines.size()).x;
    if (preferredSize.x > width) BreakLines(width);
    preferredSize.y = Extent(lines.size()).y + 2 * padding * style.size;

    for (float size = std::min(style.size - 1, largestShrunk); style.shrinkTo > 0 && size >= style.shrinkTo && !Fits();
         --size) {
        shrink = size / style.size;
        BreakLines(width);
    }
    if (style.overflow != TextOverflow::Visible) CutOverflow();
    Align();
}

TextLayout::~TextLayout() {
    *lettersInAll -= letters.size();
}

float TextLayout::Width(const Letter& letter) const {
    return letter.advance > 0 ? (letter.advance * letter.size + style.letterSpacing) * shrink : 0;
}

int TextLayout::FindLineEnd(int begin, float width) const {
    const int count = int(letters.size());
    int end = begin;
    for (float used = 0; end < count && letters[end].character != U'\n'; ++end) {
        used += Width(letters[end]);
        if (used <= width + slack || end == begin || letters[end].character == U' ') continue;
        for (int earlier = end; earlier > begin; --earlier)
            if (MayBreakBetween(letters[earlier - 1].character, letters[earlier].character))
                return MoveToPhrase(begin, earlier, width);
        return end; // A word longer than the line.
    }
    return end;
}

// The last line of a paragraph begins with a phrase, such as "保存できません。", and not amid its first word.
int TextLayout::MoveToPhrase(int begin, int end, float width) const {
    float rest = 0;
    for (int index = end; index < int(letters.size()) && letters[index].character != U'\n' && rest <= width; ++index)
        rest += Width(letters[index]);
    for (int phrase = end; phrase > std::max(begin, end - longestPhrase) && rest <= width; --phrase) {
        if (BeginsPhrase(letters[phrase - 1].character, letters[phrase].character)) return phrase;
        rest += Width(letters[phrase - 1]);
    }
    return end;
}

TextLayout::Line TextLayout::Measure(int begin, int end) {
    Line line{begin, end, 0, begin == end ? FontSize() : 0};
    const bool isWrapped = end < int(letters.size()) && letters[end].character != U'\n';
    float x = 0;
    for (Letter& letter : std::span(letters).subspan(begin, end - begin)) {
        letter.x = x;
        x += Width(letter);
        if (!isWrapped || letter.character != U' ') line.width = x;
        line.size = std::max(line.size, letter.size * shrink);
    }
    return line;
}

void TextLayout::BreakLines(float width) {
    lines.clear();
    for (int begin = 0;;) {
        const int end = FindLineEnd(begin, width);
        lines.push_back(Measure(begin, end));
        if (end == int(letters.size())) return;
        begin = letters[end].character == U'\n' ? end + 1 : end;
    }
}

Vec2 TextLayout::Extent(std::size_t lineCount) const {
    Vec2 extent;
    for (std::size_t index = 0; index < lineCount; ++index) {
        extent.x = std::max(extent.x, lines[index].width);
        extent.y += lines[index].size * (index == 0 ? 1 : style.lineSpacing);
    }
    return extent;
}

// A box without width or height sets no limit in that direction.
bool TextLayout::Fits() const {
    const Vec2 extent = Extent(lines.size());
    return (box.x <= 0 || extent.x <= box.x + slack) && (box.y <= 0 || extent.y <= box.y + slack);
}

void TextLayout::CutOverflow() {
    std::size_t kept = 1;
    for (float height = lines[0].size; kept < lines.size(); ++kept) {
        height += lines[kept].size * style.lineSpacing;
        if (box.y > 0 && height > box.y + slack) break;
    }
    const bool linesLost = kept < lines.size();
    lines.resize(kept);
    for (Line& line : lines) Shorten(line, linesLost && &line == &lines.back());
}

void TextLayout::Shorten(Line& line, bool alwaysMark) {
    const float room = box.x > 0 ? box.x + slack : unlimited;
    if (line.width <= room && !alwaysMark) return;

    const bool marked = style.overflow == TextOverflow::Ellipsis;
    const auto markAt = [&](int end) {
        Letter mark = letters[std::max(end - 1, line.begin)]; // It looks like the letter before it.
        mark.character = U'…';
        mark.advance = marked ? AdvanceOf(U'…', mark.weight) : 0;
        return mark;
    };
    int end = line.end;
    while (end > line.begin && letters[end - 1].x + Width(letters[end - 1]) + Width(markAt(end)) > room) --end;
    if (marked && end < int(letters.size())) {
        letters[end] = markAt(end);
        ++end;
    }
    line = Measure(line.begin, end);
}

void TextLayout::Align() {
    const float spare = box.y - Extent(lines.size()).y - 2 * padding * FontSize();
    float y = -padding * FontSize() - spare * std::to_underlying(style.verticalAlign) / 2;
    for (Line& line : lines) {
        y -= line.size * (&line == &lines.front() ? 1 : style.lineSpacing);
        line.pen = {(box.x - line.width) * std::to_underlying(style.align) / 2, y + (1 - ascent) * line.size};
    }
}

std::vector<std::string> TextLayout::Lines() const {
    std::vector<std::string> texts;
    for (const Line& line : lines) {
        std::string& text = texts.emplace_back();
        for (int index = line.begin; index < line.end; ++index) utf8::Append(text, letters[index].character);
    }
    return texts;
}

float TextLayout::CaretX(const Line& line, int index) const {
    index = std::min(index, line.end);
    return line.pen.x + (index <= line.begin ? 0 : letters[index - 1].x + Width(letters[index - 1]));
}

Rect TextLayout::CaretRect(int index) const {
    const Line* line = &lines.front();
    for (const Line& later : lines)
        if (later.begin <= index) line = &later;
    const float x = CaretX(*line, index);
    return {{x, line->pen.y - (1 - ascent + padding) * line->size}, {x, line->pen.y + (ascent + padding) * line->size}};
}

int TextLayout::IndexAt(Vec2 point) const {
    const Line& line = *std::ranges::min_element(lines, {}, [&](const Line& candidate) {
        return std::abs(candidate.pen.y + (ascent - 0.5f) * candidate.size - point.y);
    });
    int index = line.begin;
    while (index < line.end && point.x > line.pen.x + letters[index].x + Width(letters[index]) / 2) ++index;
    return index;
}

void TextLayout::Draw(Painter& painter, Vec2 upperLeft, Color color) const {
    if (color.a <= 0) return;
    // All edges first: one must not cover the neighbour of its letter.
    if (style.outline > 0) DrawLetters(painter, upperLeft, color, true);
    DrawLetters(painter, upperLeft, color, false);
}

void TextLayout::DrawLetters(Painter& painter, Vec2 upperLeft, Color color, bool asOutline) const {
    GlyphCache& glyphs = Service<GlyphCache>();
    const float density = GlyphDensity(painter);
    for (const Line& line : lines) {
        const Vec2 start = upperLeft + line.pen;
        const Vec2 reach = Vec2{1, 1} * (line.size + style.outline);
        if (!painter.IsVisible({start - reach, start + Vec2{line.width, 0} + reach})) continue;

        for (const Letter& letter : std::span(letters).subspan(line.begin, line.end - line.begin)) {
            const float size = letter.size * shrink;
            const float edge = asOutline ? std::min(style.outline, size) : 0;
            const float largest = std::min(largestGlyph, std::floor(largestWithEdge * size / (size + 2 * edge)));
            const float pixelSize = std::min(std::round(size * density), largest);
            if (letter.character <= U' ' || !(pixelSize >= 1)) continue;
            // Exactly one pixel a pixel where that is near enough, for the sake of crisp edges.
            const float unitsPerPixel = pixelSize < largest ? 1 / density : size / pixelSize;
            const int quarters = int(std::ceil(edge / unitsPerPixel * 4));
            const auto& glyph = glyphs.Get({letter.character, letter.weight, int(pixelSize), quarters, letter.italic});
            if (!glyph.region.texture) continue;

            const Color fill = letter.color ? letter.color->WithAlpha(letter.color->a * color.a) : color;
            const Vec2 pen = painter.Snap(start + Vec2{letter.x, 0});
            painter.DrawRegion(glyph.region,
                               {pen + glyph.rect.min * unitsPerPixel, pen + glyph.rect.max * unitsPerPixel},
                               asOutline ? style.outlineColor.WithAlpha(style.outlineColor.a * fill.a) : fill);
        }
    }
}

} // namespace orvane
