#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Signal.h"
#include "game/framework/list/RecyclingList.h"

#include <string>

namespace orvane {

// Cells of one size in rows, on the content of a scroll area: `<CellGrid cell="WeaponSimple" pitch="312 140"/>`.
class CellGrid : public RecyclingList {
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
    int Columns() const;
    void ScrollTo(float offset);
    void FillView();
    Node& CreateCellForIndex(int index) override;
    void UpdateCellForIndex(Node& cell, int index) override;

    std::string cellTemplate;
    Vec2 pitch{1, 1};  // From one cell's middle to the next one's.
    float padding = 0; // Above the first row and below the last.

    Filler fillCell;
    int count = 0;
};

} // namespace orvane
