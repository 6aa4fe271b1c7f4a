#pragma once

#include "engine/scene/Part.h"
#include "game/shell/menu/CommonMenuBase.h"
#include "game/ui/Button.h"

namespace orvane {

// The panel of the command menu with the player's and the system's entries. Six of them are shown but cannot be
// pressed.
class SubMenu : public CommonMenuBase {
public:
    // Makes a sub menu of that part of the command menu's template.
    static SubMenu& Create(Node& base);
    static void OpenWebViewDialog(std::string url, const Caption& title);

    // No caller yet. The empty text hides the badge.
    void SetFriendButtonBadgeText(std::string_view text);

    void OnCreate() override;

    struct Parts {
        Part<Button> playerInfo{"1/PlayerInfoButton"};
        Part<Button> degree{"1/DegreeButton"};
        Part<Button> weaponList{"1/GuardianStrengthButton"};
        Part<Button> items{"1/AutoRunModeButton"};
        Part<Button> friends{"2/FriendButton"};
        Part<Button> stampEdit{"2/StampEditButton"};
        Part<Button> novel{"2/NovelButton"};
        Part<Button> help{"2/HelpButton"};
        Part<Button> purchaseJewel{"3/PurchaseJewelButton"};
        Part<Button> dataTakeover{"3/DataTakeoverButton"};
        Part<Button> allDataDownload{"3/AllDataDownLoadButton"};
        Part<Button> options{"3/OptionSettingButton"};
        Part<Button> terms{"4/TermsOfServiceButton"};
        Part<Button> inquiry{"4/InquiryButton"};
        Part<Button> title{"4/ReturnTitleButton"};
    };

private:
    void BindButtons();
    void OpenWeaponList();

    Parts parts;
};

} // namespace orvane
