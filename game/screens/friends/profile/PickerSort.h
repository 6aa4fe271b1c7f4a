#pragma once

#include "game/data/settings/AppLocalSettings.h"

namespace orvane {

// The order of a picker of the profile, which the device remembers as "GetTime/Desc" or the like.
struct PickerSort {
    enum class SortType { Dictionary, Rarity, GetTime, Level };
    enum class SortOrder { Asc, Desc };

    // Ascending by `usual`, when nothing readable is saved.
    static PickerSort Saved(AppLocalSettings::Key key, SortType usual);
    void Save(AppLocalSettings::Key key) const;

    void SwitchOrder() { order = order == SortOrder::Asc ? SortOrder::Desc : SortOrder::Asc; }
    std::string_view TypeLabel() const;
    std::string_view OrderLabel() const { return order == SortOrder::Asc ? "▲" : "▼"; }

    bool operator==(const PickerSort&) const = default;

    SortType type = SortType::Dictionary;
    SortOrder order = SortOrder::Asc;
};

} // namespace orvane
