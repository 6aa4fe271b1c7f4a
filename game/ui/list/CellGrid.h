#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Signal.h"
#include "engine/scene/Component.h"

#include <string>
#include <vector>

namespace orvane {

// Cells of one size in rows, on the content of a scroll area: `<CellGrid cell="WeaponSimple" pitch="312 140"/>`.
// Only the cells in view exist. One that scrolls out shows another entry next, so a cell must keep nothing of its own.
class CellGrid : public Component {
public:
    using Filler = Callback<int, Node&>;

    // With the index of the entry, for cells that are buttons.
    Signal<int> Tapped;
    Signal<int> Held;

    // Shows that many entries, from where the list stands if it is still long enough.
    void Show(int entries, Filler fill);
    // Fills the cells in view again.
    void Refresh();
    void ScrollToTop();

    void Read(const Attributes& attributes) override;
    void OnCreate() override;

private:
    static constexpr int spare = -1;

    struct Cell {
        Handle<Node> node;
        int index = spare;
    };

    int Columns() const;
    void ScrollTo(float offset);
    void FillView();
    Cell& SpareCell();
    void Place(Cell& cell, int index);

    std::string cellTemplate;
    Vec2 pitch{1, 1};  // From one cell's middle to the next one's.
    float padding = 0; // Above the first row and below the last.

    Filler fillCell;
    int count = 0;
    std::vector<Cell> cells;
};

} // namespace orvane
