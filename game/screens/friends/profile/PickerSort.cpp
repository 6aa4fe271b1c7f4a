/*
 * Stores a picker's order on the device as two names with a slash between them, and reads it back.
 * A saved text counts only if both names are known; otherwise the caller's usual type is used.
 */
#include "game/screens/friends/profile/PickerSort.h"

#include "engine/base/Ascii.h"
#include "engine/base/Parsing.h"

#include <fmt/format.h>

#include <span>

namespace orvane {
namespace {

// The three tables are indexed by enum value, so their entries must keep the order of SortType and
// SortOrder.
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
    // The pieces are views into this string, so it must outlive them.
    const std::string text = AppLocalSettings::GetPlayerInfoSortCondition(key);
    const std::vector<std::string_view> pieces = SplitAt(text, '/');
    // Without a slash, front and back are the same piece, which cannot be in both tables: "Level"
    // alone gives the usual type, ascending.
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

} // namespace orvane
