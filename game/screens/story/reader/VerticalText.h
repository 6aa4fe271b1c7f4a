#pragma once

#include "engine/draw/Atlas.h"
#include "engine/draw/Drawable.h"
#include "game/screens/story/reader/Pagination.h"

#include <unordered_map>

namespace orvane {

// Draws the cells of one page around its node's pivot, the page's upper right corner: `<VerticalText>`. It turns
// brackets and dashes, and moves stops and small kana into their corner.
//
// It keeps glyphs of its own. A page of large ones is more than the common cache holds, and would be rendered anew in
// every frame.
class VerticalText : public Drawable {
public:
    // How a character stands in its cell.
    struct Stance {
        bool isTurned = false;   // A quarter turn clockwise.
        bool isMirrored = false; // Top and bottom have changed places, before the turn.
        float stretch = 1;       // Along the column, if it is turned.
        Vec2 nudge;              // In font sizes.

        bool operator==(const Stance&) const = default;
    };
    static Stance StanceOf(char32_t character);

    VerticalText() { SetCatchesTouches(false); }

    // The glyphs of `upcoming` are rendered a few at a frame while the player reads, so that the page turns at once.
    void Show(std::vector<TextCell> page, int size, std::vector<TextCell> upcoming);
    const std::vector<TextCell>& Cells() const { return cells; }
    int GlyphsRendered() const { return glyphsRendered; }

    void Draw(Painter& painter) override;

private:
    struct Glyph {
        TextureRegion region; // Without a texture for a blank.
        Rect rect;            // In pixels from the pen.
        float advance = 0;    // In font sizes.
    };

    const Glyph& GlyphOf(char32_t character);
    void DrawCell(Painter& painter, const TextCell& cell);
    void RenderAhead();
    void ForgetGlyphs();

    std::vector<TextCell> cells;
    std::vector<TextCell> cellsAhead;
    float fontSize = PageGrid::initFontSize;

    int pixelSize = 0;
    Atlas atlas;
    std::unordered_map<char32_t, Glyph> glyphs;
    int glyphsRendered = 0;
};

} // namespace orvane
