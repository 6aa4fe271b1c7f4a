/*
 * Lays out cells of one pitch in rows on a scroll area's content and keeps cells only for the
 * entries in view. Show stores the count and the filler, sizes the content and refills; after that
 * each Scrolled signal leads to FillView, which turns the scroll offset into a range of entries
 * for the recycling base. The base calls back to create a cell or to give an existing one another
 * index, and both ways end in the stored filler.
 */
#include "game/ui/list/CellGrid.h"

#include "engine/base/Numbers.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "engine/ui/ScrollArea.h"
#include "game/ui/Button.h"

#include <cmath>

namespace orvane {

namespace {

const auto cellGridElement = ElementType::Behaviour<CellGrid>("CellGrid");

} // namespace

void CellGrid::Show(int entries, Filler fill) {
    count = entries;
    fillCell = std::move(fill);

    Node& content = GetNode();
    // A started row counts as a whole one: 7 entries in 3 columns give 2 + 1 = 3 rows.
    const int rows = count / Columns() + (count % Columns() > 0);
    content.SetSize({content.Size().x, rows * pitch.y + 2 * padding});
    const float end = std::max(0.f, content.Size().y - content.Parent()->Size().y);
    // A list that became shorter would otherwise stay scrolled past its last row and show nothing.
    if (content.Position().y > end) ScrollTo(end);

    Refresh();
}

void CellGrid::Refresh() {
    ForgetEntries();
    FillView();
}

void CellGrid::ScrollToTop() {
    ScrollTo(0); // The area reports the move within this frame.
}

void CellGrid::Read(const Attributes& attributes) {
    cellTemplate = attributes.String("cell");
    pitch = attributes.Vector("pitch", pitch);
    padding = attributes.Float("padding");
    // FillView and Columns divide by the pitch, so one below 1 is replaced.
    if (pitch.x < 1 || pitch.y < 1) {
        attributes.Report("pitch", "is too small");
        pitch = {100, 100};
    }
}

void CellGrid::OnCreate() {
    GetNode().GetAbove<ScrollArea>()->Scrolled.Connect(this, [this](Vec2) { FillView(); });
}

int CellGrid::Columns() const {
    return std::max(1, TruncateToInt(GetNode().Size().x / pitch.x));
}

void CellGrid::ScrollTo(float offset) {
    GetNode().GetAbove<ScrollArea>()->StopMovement();
    GetNode().SetPosition({GetNode().Position().x, offset});
}

void CellGrid::FillView() {
    const float top = GetNode().Position().y - padding;
    const float bottom = top + GetNode().Parent()->Size().y;
    // Whole rows are taken, cut ones included. With pitch 140, padding 10, 3 columns, offset 300
    // and a viewport of 400, top is 290 and bottom 690, so rows 2 to 4 show: entries 6 to 14.
    const int first = std::clamp(TruncateToInt(std::floor(top / pitch.y) * Columns()), 0, count);
    const int end = std::clamp(TruncateToInt(std::ceil(bottom / pitch.y) * Columns()), first, count);
    ShowEntries(first, end);
}

Node& CellGrid::CreateCellForIndex(int index) {
    Node& cell = Instantiate(cellTemplate, GetNode());
    cell.SetAnchors({0.5f, 1}, {0.5f, 1});
    if (const Handle<Button> button = cell.Get<Button>()) {
        // The index is looked up at the click, because a recycled cell no longer shows the entry
        // it was made for.
        button->Clicked.Connect(this, [this, &cell] { Tapped.Fire(IndexOf(cell)); });
        button->SetOnLongClickEvent({this, [this, &cell](Button&) { Held.Fire(IndexOf(cell)); }});
    }
    UpdateCellForIndex(cell, index);
    return cell;
}

void CellGrid::UpdateCellForIndex(Node& cell, int index) {
    const int columns = Columns();
    const int row = index / columns;
    // Measured from the top middle of the content: 3 columns of pitch 100 lie at x -100, 0 and
    // 100.
    cell.SetPosition({(index % columns - (columns - 1) / 2.f) * pitch.x, -padding - (row + 0.5f) * pitch.y});
    fillCell(index, cell);
}

} // namespace orvane
