#pragma once

#include "game/screens/rewards/items/ItemLists.h"
#include "game/screens/rewards/items/UserItemConsumeListViewCell.h"
#include "game/screens/rewards/lists/RowList.h"

#include <array>

namespace orvane {

// The item box's screen: three tabs, each with its filters on the left and its list on the right. The tab and the
// filters outlast a change of the holdings.
class UserItemUIController : public Component {
public:
    Signal<const UserItemConsumeScrollData&> UsePressed;

    void SetHoldings(api::ItemGetRequest::ResponseParam answer);
    void ChangeTab(ItemTab wanted);

    void OnCreate() override;

private:
    using UserItemConsumeScrollView = RowList<UserItemConsumeListViewCell>;
    struct Area {
        Handle<Node> node;
        Handle<UserItemConsumeScrollView> list;
    };

    Area SetUpArea(Node& node);
    void ToggleFilter(Node& mutedLook, int bit);
    void ShowList();

    std::array<Area, 3> areas; // By `ItemTab`.
    api::ItemGetRequest::ResponseParam holdings;
    ItemTab tab = ItemTab::Consume;
    int muteBits = 0;
};

} // namespace orvane
