/*
 * Keeps a pool of cells and hands them from entries that leave the range to entries that enter it.
 * Derived lists choose the range and fill the cells; a new cell is made only when no spare one is
 * left.
 */
#include "game/framework/list/RecyclingList.h"

namespace orvane {

void RecyclingList::RemoveAllCell() {
    for (const Cell& cell : std::exchange(cells, {}))
        if (cell.node) cell.node->Destroy();
}

void RecyclingList::ShowEntries(int first, int end) {
    // With cells for 3 to 6 and the range 5 to 7, cells 3 and 4 become spare, 7 takes the first of
    // them, and the other is hidden below.
    for (Cell& cell : cells)
        if (cell.index < first || cell.index >= end) cell.index = spare;
    for (int index = first; index < end; ++index) {
        if (std::ranges::find(cells, index, &Cell::index) != cells.end()) continue;
        const auto free = std::ranges::find(cells, spare, &Cell::index);
        if (free == cells.end()) {
            Node& node = CreateCellForIndex(index);
            cells.emplace_back(node, index);
        } else {
            free->index = index;
            free->node->SetActive(true);
            UpdateCellForIndex(*free->node, index);
        }
    }
    std::ranges::stable_sort(cells, {}, &Cell::index);

    // Hiding waits until the range is filled, so a cell that is reused at once is not switched off
    // in between.
    for (const Cell& cell : cells) {
        if (cell.index != spare || !cell.node->IsActive()) continue;
        cell.node->SetActive(false);
        cell.node->SetName("Spare"); // Cells are found by the names of their entries.
    }
}

void RecyclingList::ForgetEntries() {
    for (Cell& cell : cells) cell.index = spare;
}

std::vector<Handle<Node>> RecyclingList::ShownCells() const {
    std::vector<Handle<Node>> shown;
    for (const Cell& cell : cells)
        if (cell.index != spare) shown.push_back(cell.node);
    return shown;
}

int RecyclingList::IndexOf(const Node& cell) const {
    // The cell must belong to this list, as the result of the search is used unchecked. A spare
    // cell gives the value of `spare`.
    return std::ranges::find(cells, &cell, [](const Cell& each) { return each.node.Get(); })->index;
}

} // namespace orvane
