#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/screens/rewards/items/ItemLists.h"
#include "game/screens/rewards/items/UserItemConsumeScrollData.h"
#include "game/screens/rewards/lists/RowList.h"
#include "game/ui/Button.h"

#include <map>

namespace orvane {

// A row of the item box. A long press on its icon opens the information dialog.
class UserItemConsumeListViewCell : public Component {
public:
    using Data = UserItemConsumeScrollData;

    Signal<const Data&> UsePressed;

    void Show(const Data& row);

    void OnCreate() override;

    struct Parts {
        Part<Text> name{"NameText"};
        Part<Text> description{"DesctiptionText"};
        Part<Text> amount{"AmountText"};
        Part<Text> expiry{"ExpireDateText"};
        Part<Button> use{"UseButton"};
        Part<Button> iconButton{"IconButton"};
        Part<Image> icon{"Icon"};
    };

private:
    Parts parts;
    Data shown;
};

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

    std::map<ItemTab, Area> areas;
    api::ItemGetRequest::ResponseParam holdings;
    ItemTab tab = ItemTab::Consume;
    int muteBits = 0;
};

} // namespace orvane
