#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/data/text/Localization.h"
#include "game/framework/list/ScrollView.h"
#include "game/screens/friends/list/FriendContent.h"
#include "game/screens/friends/list/FriendTabController.h"
#include "game/ui/Button.h"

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

// A list with a row for every player, of which only one page holds data; the rest are placeholders. It must be less
// than four rows high: a page that is reached from below shows its last four rows, and nothing of the next.
class FriendScrollView : public ScrollView<Shared<FriendContentData>> {
public:
    enum class ScrollDir { Prev = -1, Next = 1 };

    // One page of a list. The numbers are the server's, and are not trusted.
    struct Page {
        std::vector<Shared<FriendContentData>> rows;
        int number = 0; // From 0.
        int countPerPage = 0;
        int total = 0;
    };

    // Rows of another page have come into view, while the list moved in that direction.
    Signal<ScrollDir> PageLeft;

    // A page that is reached from above begins at the top.
    void Show(const Page& page, ScrollDir direction);
    int CurrentPage() const { return currentPage; }
    int PageCount() const;

    void OnCreate() override;

private:
    Node& CreateCellObject() override;
    float GetScrollCellHeightAtIndex(int) const override { return rowHeight; }
    void RefreshPage(int firstIndex, int lastIndex, int direction) override;

    float rowHeight = 1;
    int countPerPage = 1;
    int currentPage = 0;
};

// The panel of those whom the player follows, or of the followers. It asks the server for one page at a time, and
// comes back to the page that it showed last.
class FriendListController : public FriendBaseController {
public:
    FriendListController(FriendTabType tabType, Shared<FriendListSortInfo> sortInfo)
        : tabType(tabType), sortInfo(std::move(sortInfo)) {}

    Task<> Create() override;

    void OnCreate() override;

    struct Parts {
        Part<Node> scroll{"Scroll"};
        Part<Node> nobody{"Nobody"};
        Part<Text> countLabel{"SortPanel/InfoLabel"};
        Part<Text> count{"SortPanel/NowText"};
        Part<Text> limit{"SortPanel/MaxText"};
        Part<Button> sortType{"SortPanel/SortButton"};
        Part<Button> sortOrder{"SortPanel/SortOrderButton"};
    };

private:
    using ScrollDir = FriendScrollView::ScrollDir;

    void BindSort(Button& button, void (FriendListSortInfo::*change)());
    void RequestPage(ScrollDir direction);
    void ShowSort();
    Routine Sort(FriendListSortInfo wanted);
    Routine TurnTo(int page, ScrollDir direction);
    Task<bool> Fetch(int page, ScrollDir direction, FriendListSortInfo order);
    Task<bool> UpdateFriendList(int page, ScrollDir direction, FriendListSortInfo order);

    FriendTabType tabType;
    Shared<FriendListSortInfo> sortInfo;
    Parts parts;
    Handle<FriendScrollView> view;
    int currentPage = 0;
};

} // namespace orvane
