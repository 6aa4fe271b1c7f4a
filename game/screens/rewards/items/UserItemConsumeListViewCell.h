#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/screens/rewards/items/UserItemConsumeScrollData.h"
#include "game/ui/Button.h"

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

} // namespace orvane
