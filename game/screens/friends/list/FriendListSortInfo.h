#pragma once

#include "game/data/text/Localization.h"

namespace orvane {

// The order of both lists of the friends screen, for one visit. The server does the sorting.
struct FriendListSortInfo {
    static constexpr std::string_view typeLabels[] = {"最終プレイ順", "ランク順", "ヘルパーユニットLV順"};

    void SetNextSort() { sortType = (sortType + 1) % std::ssize(typeLabels); }
    void SetToggleSortOrder() { sortOrder = 1 - sortOrder; }

    std::string_view GetSortTypeLabel() const { return typeLabels[sortType]; }
    const Markup& GetSortOrderLabel() const {
        return Localization::GetText(sortOrder == 0 ? Labels::KEY_WEAPON_15 : Labels::KEY_WEAPON_16);
    }

    int sortType = 0;
    int sortOrder = 0; // FRIENDLIST_SORT
};

} // namespace orvane
