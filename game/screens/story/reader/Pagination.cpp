#include "game/screens/story/reader/Pagination.h"

#include <span>

namespace orvane {

namespace {

using Kind = StoryText::Kind;
using Piece = StoryText::Piece;
using Place = StoryPage::Picture::Place;

constexpr std::size_t mostHanging = 3; // More than "。」』" would crush the column.
constexpr float hangingHeight = 0.5f;  // In cells: stops and closing marks fill only the upper half of theirs.
constexpr float tightestPitch = 0.92f; // In font sizes. Any closer, and characters would touch.

class Typesetter {
public:
    Typesetter(const StoryText& text, PageGrid grid)
        : rest(text.Pieces()), nextIllustration(text.Illustrations().begin()), grid(grid) {}

    std::vector<StoryPage> SetAll() {
        while (!rest.empty()) {
            if (Next(Kind::Picture))
                SetPicture();
            else
                SetColumn();
        }
        return std::move(pages);
    }

private:
    bool Next(Kind kind) const { return !rest.empty() && rest.front().kind == kind; }
    void Skip() { rest = rest.subspan(1); }
    void SkipLineBreak() {
        if (Next(Kind::LineBreak)) Skip();
    }

    void BeginPage(int top) {
        pages.push_back({.top = top});
        isPageClosed = false;
    }

    void SetColumn() {
        if (isPageClosed || pages.back().usedColumns == grid.ColumnsPerPage()) BeginPage(rest.front().index);
        StoryPage& page = pages.back();
        page.lineTops.push_back(rest.front().index);

        std::vector<TextCell>& cells = page.cells;
        const std::size_t first = cells.size();
        TakeBody(cells);
        const std::size_t body = cells.size() - first;
        const bool endsWithBracket = TakeHanging(cells);
        Arrange(std::span(cells).subspan(first), body, endsWithBracket, grid.ColumnX(page.usedColumns++));
    }

    // A line break ends the column; right after a full one it makes no empty column.
    void TakeBody(std::vector<TextCell>& cells) {
        for (int room = grid.CellsPerColumn(); room > 0; --room) {
            if (rest.empty() || Next(Kind::LineBreak) || Next(Kind::Picture)) break;
            if (room == 1 && Next(Kind::Opening)) break;
            Take(cells);
        }
        SkipLineBreak();
    }

    // The stops and closing marks that would begin the next column. Answers whether one of the latter is among them.
    bool TakeHanging(std::vector<TextCell>& cells) {
        bool hasBracket = false;
        for (std::size_t count = 0; count < mostHanging && (Next(Kind::Stop) || Next(Kind::Closing)); ++count) {
            hasBracket |= Next(Kind::Closing);
            Take(cells);
            SkipLineBreak();
        }
        return hasBracket;
    }

    void Take(std::vector<TextCell>& cells) {
        cells.push_back({.index = rest.front().index, .characters = rest.front().characters});
        Skip();
    }

    // A stop hangs below the column's foot, as far as the page has room. For a bracket the column is pushed together.
    void Arrange(std::span<TextCell> column, std::size_t body, bool endsWithBracket, float x) const {
        const float size = grid.fontSize;
        const float room =
            endsWithBracket ? grid.CellsPerColumn() : (PageGrid::hangingLimit - PageGrid::upperOffset) / size;
        const float needed = body + (column.size() - body) * hangingHeight;
        const float pitch = needed > room ? room / needed : 1;
        for (std::size_t row = 0; row < column.size(); ++row) {
            const float cellsAbove = row <= body ? row : body + (row - body) * hangingHeight;
            column[row].corner = {x, -PageGrid::upperOffset - cellsAbove * pitch * size};
            column[row].flattening = std::min(1.f, pitch / tightestPitch);
        }
    }

    // An upright picture shares its page with the text before it if there is room, else with the text after it.
    void SetPicture() {
        const StoryText::Illustration& illustration = *nextIllustration++;
        const int tagIndex = rest.front().index;
        Skip();
        SkipLineBreak();
        const int after = rest.empty() ? tagIndex : rest.front().index;

        constexpr int width = PageGrid::verticalPictureSize.x;
        const StoryPage& page = pages.back();
        const bool hasRoom = !page.picture && grid.ColumnStep() * page.usedColumns <
                                                  PageGrid::leftOffset - width + PageGrid::pictureMargin;
        const Place place = illustration.isHorizontal ? Place::All : hasRoom ? Place::SecondHalf : Place::FirstHalf;

        const bool isBlank = !page.picture && page.usedColumns == 0;
        if (place != Place::SecondHalf && !isBlank) BeginPage(after);
        pages.back().picture = {illustration, place};
        if (place == Place::FirstHalf)
            pages.back().usedColumns = (width + grid.ColumnStep() - 1) / grid.ColumnStep();
        else
            isPageClosed = true;
    }

    std::span<const Piece> rest;
    std::vector<StoryText::Illustration>::const_iterator nextIllustration;
    PageGrid grid;
    std::vector<StoryPage> pages{1};
    bool isPageClosed = false;
};

} // namespace

std::vector<StoryPage> Paginate(const StoryText& text, PageGrid grid) {
    return Typesetter(text, grid).SetAll();
}

} // namespace orvane
