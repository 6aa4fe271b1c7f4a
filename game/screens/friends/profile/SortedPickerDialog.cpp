#include "game/screens/friends/profile/SortedPickerDialog.h"

#include "engine/base/Ascii.h"
#include "engine/base/Parsing.h"

#include <fmt/format.h>
#include <span>

namespace orvane {
namespace {

constexpr std::string_view typeNames[] = {"Dictionary", "Rarity", "GetTime", "Level"};
constexpr std::string_view typeLabels[] = {"五十音順", "★順", "入手順", "レベル順"};
constexpr std::string_view orderNames[] = {"Asc", "Desc"};

template <class Enum> std::optional<Enum> Named(std::span<const std::string_view> names, std::string_view name) {
    for (std::size_t index = 0; index < names.size(); ++index)
        if (ascii::EqualsIgnoringCase(names[index], name)) return static_cast<Enum>(index);
    return std::nullopt;
}

} // namespace

PickerSort PickerSort::Saved(AppLocalSettings::Key key, SortType usual) {
    const std::string text = AppLocalSettings::GetPlayerInfoSortCondition(key);
    const std::vector<std::string_view> pieces = SplitAt(text, '/');
    const auto type = Named<SortType>(typeNames, pieces.front());
    const auto order = Named<SortOrder>(orderNames, pieces.back());
    return type && order ? PickerSort{*type, *order} : PickerSort{usual};
}

void PickerSort::Save(AppLocalSettings::Key key) const {
    AppLocalSettings::SavePlayerInfoSortCondition(
        key, fmt::format("{}/{}", typeNames[std::to_underlying(type)], orderNames[std::to_underlying(order)]));
}

std::string_view PickerSort::TypeLabel() const {
    return typeLabels[std::to_underlying(type)];
}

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
