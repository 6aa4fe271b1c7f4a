/*
 * Connects the sort bar, the filter dialog and the cell grid to a list of records. A change of
 * key, order or filter scrolls to the top and rebuilds: Arrange filters and sorts, OnArranged lets
 * the subclass react, the grid fills its cells, and the counts are reported last. The bar and the
 * grid are found in OnCreate, so a rebuild has to come after it.
 */
#include "game/ui/list/SortedList.h"

#include "engine/base/Ascii.h"
#include "engine/ui/Text.h"
#include "game/media/assets/PathConstant.h"
#include "game/ui/Button.h"
#include "game/ui/list/CellGrid.h"
#include "game/ui/list/FilterDialog.h"

namespace orvane {
namespace {

const auto sortBarCheck = PartsCheck::Of<SortBar::Parts>(PathConstant::BuiltIn::Dialog::Path, "SortBar");

} // namespace

void SortBar::OnCreate() {
    const auto parts = BindParts<Parts>(GetNode());
    keyLabel = parts.keyLabel;
    orderLabel = parts.orderLabel;
    parts.filter->Clicked.Connect(this, [this] { FilterPressed.Fire(); });
    parts.key->Clicked.Connect(this, [this] { StepKey(); });
    parts.order->Clicked.Connect(this, [this] { FlipOrder(); });
    Recall();
    ShowLabels();
}

// A name that is none of ours leaves the default.
void SortBar::Recall() {
    // Whatever is saved other than "Asc", in either case, means descending.
    if (setup.savedOrder.read) ascending = ascii::EqualsIgnoringCase(setup.savedOrder.read(), "Asc");
    if (!setup.savedKey.read) return;
    const std::string name = setup.savedKey.read();
    for (int index = 0; index < std::ssize(setup.keys); ++index)
        if (ascii::EqualsIgnoringCase(name, setup.keys[index].name)) keyIndex = index;
}

void SortBar::StepKey() {
    // Goes round: with 3 keys, index 2 is followed by 0. The setup needs at least one key.
    keyIndex = (keyIndex + 1) % static_cast<int>(setup.keys.size());
    if (setup.savedKey.write) setup.savedKey.write(setup.keys[keyIndex].name);
    // The label and the saved setting are up to date before listeners hear of the change.
    ShowLabels();
    Changed.Fire();
}

void SortBar::FlipOrder() {
    ascending = !ascending;
    if (setup.savedOrder.write) setup.savedOrder.write(ascending ? "Asc" : "Desc");
    ShowLabels();
    Changed.Fire();
}

void SortBar::ShowLabels() {
    keyLabel->SetText(setup.keys[keyIndex].label);
    orderLabel->SetText(ascending ? "▲" : "▼");
}

void SortedListBase::Rebuild() {
    const Counts counts = Arrange();
    owned = counts.owned;
    shownCount = counts.shown;
    OnArranged();
    // The grid counts the head cell, places do not. With a head, 5 records make 6 cells, and grid
    // index 0 becomes place -1, index 3 place 2; without one, both numbers agree.
    grid->Show(shownCount + hasHead, {this, [this](int index, Node& cell) { Fill(cell, index - hasHead); }});
    ReportCounts();
}

void SortedListBase::OnCreate() {
    bar = GetNode().Add<SortBar>(setup);
    bar->Changed.Connect(this, [this] { RebuildFromTop(); });
    // The filter is fetched at each press, so the dialog starts from what is saved then.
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
    // Done first because Show keeps the current offset and fills the cells for it.
    grid->ScrollToTop();
    Rebuild();
}

} // namespace orvane
