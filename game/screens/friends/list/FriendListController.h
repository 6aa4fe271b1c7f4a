#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/screens/friends/list/FriendBaseController.h"
#include "game/screens/friends/list/FriendListSortInfo.h"
#include "game/screens/friends/list/FriendScrollView.h"
#include "game/screens/friends/list/FriendTabType.h"
#include "game/ui/Button.h"

namespace orvane {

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
    void SetBusy(bool isBusy);
    Task<bool> UpdateFriendList(int page, ScrollDir direction, FriendListSortInfo order);

    FriendTabType tabType;
    Shared<FriendListSortInfo> sortInfo;
    Parts parts;
    Handle<FriendScrollView> view;
    int currentPage = 0;
};

} // namespace orvane
