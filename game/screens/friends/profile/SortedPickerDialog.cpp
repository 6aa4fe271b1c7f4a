#include "game/screens/friends/profile/SortedPickerDialog.h"

namespace orvane {

std::int64_t SortedPickerDialog::Row::Key(SortType type) const {
    switch (type) {
    case SortType::Dictionary: return dictionaryPlace;
    case SortType::Rarity: return rarity;
    case SortType::GetTime: return getTime;
    default: return level;
    }
}

SortedPickerDialog::SortedPickerDialog(AppLocalSettings::Key savedAs, std::vector<SortType> types)
    : savedAs(savedAs), sortTypes(std::move(types)), sort(PickerSort::Saved(savedAs, sortTypes.front())) {
    if (std::ranges::count(sortTypes, sort.type) == 0) sort.type = sortTypes.front();
}

void SortedPickerDialog::Initialize() {
    parts = BindParts<Parts>(Front());
    SetButtonEvent(*parts.cancel, {this, [this] { OnButtonCancel(); }});
    SetButtonEvent(*parts.sortType, {this, [this] { OnButtonSortType(); }});
    SetButtonEvent(*parts.sortOrder, {this, [this] { OnButtonSortOrder(); }});
    rows = MakeRows();
    Sort();
}

void SortedPickerDialog::OnButtonSortType() {
    const auto next = std::ranges::find(sortTypes, sort.type) + 1;
    sort.type = next == sortTypes.end() ? sortTypes.front() : *next;
    Sort();
}

void SortedPickerDialog::OnButtonSortOrder() {
    sort.SwitchOrder();
    Sort();
}

void SortedPickerDialog::Sort() {
    sort.Save(savedAs);
    parts.sortType->SetLabelText(sort.TypeLabel());
    parts.sortOrder->SetLabelText(sort.OrderLabel());

    std::vector<Row> sorted = rows;
    std::ranges::stable_sort(sorted, {}, [this](const Row& row) { return row.Key(sort.type); });
    if (sort.order == PickerSort::SortOrder::Desc) std::ranges::reverse(sorted);
    for (const Row& row : sorted) row.node->MoveToFront();
}

} // namespace orvane
