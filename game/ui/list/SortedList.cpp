#include "game/ui/list/SortedList.h"

#include "game/ui/list/CellGrid.h"
#include "game/ui/list/FilterDialog.h"

namespace orvane {

void SortedListBase::Rebuild() {
    const Counts counts = Arrange();
    owned = counts.owned;
    shownCount = counts.shown;
    OnArranged();
    grid->Show(shownCount + hasHead, {this, [this](int index, Node& cell) { Fill(cell, index - hasHead); }});
    ReportCounts();
}

void SortedListBase::OnCreate() {
    bar = GetNode().Add<SortBar>(setup);
    bar->Changed.Connect(this, [this] { RebuildFromTop(); });
    bar->FilterPressed.Connect(this,
                               [this] { FilterDialog::Open(FilterToEdit(), {this, [this] { RebuildFromTop(); }}); });

    grid = GetNode().GetBelow<CellGrid>();
    grid->Tapped.Connect(this, [this](int index) { OnTap(index - hasHead); });
    grid->Held.Connect(this, [this](int index) { OnHold(index - hasHead); });
}

void SortedListBase::Redraw() {
    grid->Refresh();
}

void SortedListBase::RebuildFromTop() {
    grid->ScrollToTop();
    Rebuild();
}

} // namespace orvane
