#pragma once

#include "engine/base/Geometry.h"
#include "engine/draw/StyledText.h"

#include <memory>

namespace orvane {

class Painter;

// A text set in lines inside a box. Places are measured from the box's upper left corner, so y is mostly negative.
class TextLayout {
public:
    TextLayout(const Markup& markup, const TextStyle& style, Vec2 box);
    ~TextLayout();
    TextLayout(const TextLayout&) = delete;
    TextLayout& operator=(const TextLayout&) = delete;

    Vec2 Box() const { return box; }
    // At the full font size: the widest line unwrapped, and the height of all lines in the box's width.
    Vec2 PreferredSize() const { return preferredSize; }
    // As it is set: after wrapping, shrinking and cutting.
    std::vector<std::string> Lines() const;
    float FontSize() const { return style.size * shrink; }

    Rect CaretRect(int index) const;
    int IndexAt(Vec2 point) const;

    // `color` is for the characters without a colour tag; its alpha counts for all.
    void Draw(Painter& painter, Vec2 upperLeft, Color color) const;

private:
    struct Letter : StyledCharacter {
        float advance = 0; // In font sizes.
        float x = 0;       // From the start of its line.
    };
    struct Line {
        int begin;
        int end; // Without its line break.
        float width = 0;
        float size = 0; // Of its largest letter.
        Vec2 pen;       // The start of its baseline.
    };

    float Width(const Letter& letter) const;
    int FindLineEnd(int begin, float width) const;
    int MoveToPhrase(int begin, int end, float width) const;
    Line Measure(int begin, int end);
    void BreakLines(float width);
    Vec2 Extent(std::size_t lineCount) const;
    bool Fits() const;
    void CutOverflow();
    void Shorten(Line& line, bool alwaysMark);
    void Align();
    float CaretX(const Line& line, int index) const;
    void DrawLetters(Painter& painter, Vec2 upperLeft, Color color, bool asOutline) const;

    TextStyle style;
    Vec2 box;
    Vec2 preferredSize;
    float shrink = 1;
    const std::shared_ptr<std::size_t> lettersInAll; // Of all texts that are set.
    std::vector<Letter> letters;
    std::vector<Line> lines; // Never empty.
};

} // namespace orvane
