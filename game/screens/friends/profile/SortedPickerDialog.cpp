/*
 * Keeps a picker's rows in the order the player chose and remembers that choice on the device. The
 * constructor reads the saved order, Initialize lets the derived dialog build its rows once, and
 * both sort buttons change `sort` and then go through Sort, which saves, relabels and rearranges.
 * The two word tables tie the enum values to their saved names and their labels.
 */
#include "game/screens/friends/profile/SortedPickerDialog.h"

#include "engine/base/Ascii.h"
#include "engine/base/Parsing.h"

#include <fmt/format.h>

namespace orvane {
namespace {

template <class Enum> struct Word {
    Enum value;
    std::string_view name; // As it is saved.
    std::string_view label;
};

constexpr Word<PickerSort::SortType> typeWords[] = {{PickerSort::SortType::Dictionary, "Dictionary", "五十音順"},
                                                    {PickerSort::SortType::Rarity, "Rarity", "★順"},
                                                    {PickerSort::SortType::GetTime, "GetTime", "入手順"},
                                                    {PickerSort::SortType::Level, "Level", "レベル順"}};
constexpr Word<PickerSort::SortOrder> orderWords[] = {{PickerSort::SortOrder::Asc, "Asc", "▲"},
                                                      {PickerSort::SortOrder::Desc, "Desc", "▼"}};

template <class Enum, std::size_t N> std::optional<Enum> Named(const Word<Enum> (&words)[N], std::string_view name) {
    for (const Word<Enum>& word : words)
        if (ascii::EqualsIgnoringCase(word.name, name)) return word.value;
    return std::nullopt;
}

// Every enum value needs an entry in its table, as the search result is read without a check for
// the end.
template <class Enum, std::size_t N> const Word<Enum>& WordOf(const Word<Enum> (&words)[N], Enum value) {
    return *std::ranges::find(words, value, &Word<Enum>::value);
}

} // namespace

PickerSort PickerSort::Saved(AppLocalSettings::Key key, SortType usual) {
    const std::string text = AppLocalSettings::GetPlayerInfoSortCondition(key);
    const std::vector<std::string_view> pieces = SplitAt(text, '/');
    const auto type = Named(typeWords, pieces.front());
    const auto order = Named(orderWords, pieces.back());
    // Text without a slash, such as "GetTime", gives the same piece to both lookups; it names no
    // order, so the result is `usual`, ascending.
    return type && order ? PickerSort{*type, *order} : PickerSort{usual};
}

void PickerSort::Save(AppLocalSettings::Key key) const {
    AppLocalSettings::SavePlayerInfoSortCondition(
        key, fmt::format("{}/{}", WordOf(typeWords, type).name, WordOf(orderWords, order).name));
}

std::string_view PickerSort::TypeLabel() const {
    return WordOf(typeWords, type).label;
}

std::string_view PickerSort::OrderLabel() const {
    return WordOf(orderWords, order).label;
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
    // OnButtonSortType relies on finding the current type in the list, so a saved type that this
    // picker does not offer is replaced here.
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
    // With {Rarity, GetTime}, Rarity leads to GetTime, and GetTime reaches the end and wraps to
    // Rarity.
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

    // Sorts a copy, so ties fall back to the order of MakeRows rather than to that of the last
    // sort.
    std::vector<Row> sorted = rows;
    std::ranges::stable_sort(sorted, {}, [this](const Row& row) { return row.Key(sort.type); });
    // Reversing turns ties round too: levels A 3, B 5, C 3 give A, C, B ascending and B, C, A
    // descending.
    if (sort.order == PickerSort::SortOrder::Desc) std::ranges::reverse(sorted);
    // Each move puts a row in front of those moved earlier, so the last of `sorted` ends up
    // frontmost.
    for (const Row& row : sorted) row.node->MoveToFront();
}

} // namespace orvane
