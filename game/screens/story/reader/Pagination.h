#pragma once

#include "engine/base/Geometry.h"
#include "game/screens/story/reader/StoryText.h"

#include <optional>

namespace orvane {

// One character, or an upright pair, in its place. Places are measured from the page's upper right corner, so both
// coordinates are negative.
struct TextCell {
    int index = 0; // In the text.
    std::array<char32_t, 2> characters{};
    Vec2 corner;          // The upper right one of its square.
    float flattening = 1; // A factor on its height, in a column that was pushed together hard.
};

struct StoryPage {
    struct Picture {
        enum class Place {
            All,        // The page has no text.
            FirstHalf,  // At the right, before the text.
            SecondHalf, // At the left, after it.
        };
        StoryText::Illustration illustration;
        Place place = Place::All;
    };

    int top = 0;               // The text index at which it begins.
    std::vector<int> lineTops; // The text indices at which its columns begin.
    int usedColumns = 0;       // Counted from the right, with those that a picture covers.
    std::vector<TextCell> cells;
    std::optional<Picture> picture;
};

// The grid of a page at one font size: columns run from top to bottom, and follow each other from right to left.
struct PageGrid {
    static constexpr int minFontSize = 30;
    static constexpr int maxFontSize = 160;
    static constexpr int initFontSize = 40;

    // The text area, as distances from the page's upper and right edges.
    static constexpr int upperOffset = 70;
    static constexpr int lowerOffset = 720;
    static constexpr int rightOffset = 100;
    static constexpr int leftOffset = 1300;
    static constexpr int hangingLimit = 742; // How far down a hanging stop may reach.
    static constexpr int lineSpacing = 20;

    static constexpr Vec2 horizontalPictureSize{1200, 640};
    static constexpr Vec2 verticalPictureSize{384, 720};
    static constexpr int pictureMargin = 10;

    int ColumnStep() const { return fontSize + lineSpacing; }
    int ColumnsPerPage() const { return (leftOffset + lineSpacing - rightOffset) / ColumnStep(); }
    int CellsPerColumn() const { return (lowerOffset - upperOffset) / fontSize; }
    // Of the column's right edge.
    float ColumnX(int column) const { return -rightOffset - column * ColumnStep(); }

    int fontSize = initFontSize;
};

// Breaks the text into columns and pages by the rules of Japanese type, and places each of its cells once. There is
// always at least one page.
std::vector<StoryPage> Paginate(const StoryText& text, PageGrid grid);

} // namespace orvane
