/*
 * Labels the panel's buttons, disables those that lead nowhere, and binds the others to a scene
 * change, a dialog or a web page. OnCreate does all of this once and leaves the panel hidden.
 * Scene buttons go through OnClickSceneButton, whose result tells whether the scene leaves; the
 * option and support entries start routines instead.
 */
#include "game/shell/menu/SubMenu.h"

#include "game/data/character/StrengthType.h"
#include "game/data/text/Localization.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/media/assets/PathConstant.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/shell/menu/SupportPage.h"
#include "game/shell/options/CommonOptionDialog.h"
#include "game/ui/dialog/CommonDialogWebView.h"

namespace orvane {

namespace {

using Assets = PathConstant::Common::UI::Header;
using Trigger = SceneFlow::Trigger;

const auto subMenuCheck = PartsCheck::Of<SubMenu::Parts>(Assets::Path, Assets::AssetCommandMenu, "SubMenu");

} // namespace

SubMenu& SubMenu::Create(Node& base) {
    base.SetName("subMenu");
    return base.Add<SubMenu>();
}

// Static, so that OpenSupportPage can show its page without having a panel at hand.
void SubMenu::OpenWebViewDialog(std::string url, const Caption& title) {
    CommonDialogWebView::Create(std::move(url), title).Show();
}

void SubMenu::SetFriendButtonBadgeText(std::string_view text) {
    parts.friends->SetBadgeText(text);
}

void SubMenu::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    // The template's node names do not match these entries: "1/GuardianStrengthButton" is the
    // weapon list and "1/AutoRunModeButton" the items. Go by the captions set here and by the
    // handlers in BindButtons.
    parts.weaponList->SetLabelText(Localization::GetText(Labels::KEY_WEAPON_82));
    parts.items->SetLabelText("アイテム");
    parts.purchaseJewel->SetLabelText(Localization::GetText(Labels::KEY_QUARTZSHOP_01));
    // BindButtons gives none of these six a handler. Whoever makes one pressable must bind it
    // there too.
    for (const Part<Button>* unused : {&parts.degree, &parts.stampEdit, &parts.help, &parts.purchaseJewel,
                                       &parts.dataTakeover, &parts.allDataDownload})
        (*unused)->SetInteractable(false);
    BindButtons();
    HideAtOnce();
}

void SubMenu::BindButtons() {
    SetSceneButton(*parts.playerInfo, Trigger::PlayerInfo);
    SetButtonEvent(*parts.weaponList, [this] { OpenWeaponList(); });
    SetSceneButton(*parts.items, Trigger::Item);
    SetSceneButton(*parts.friends, Trigger::Friend);
    SetButtonEvent(*parts.novel, [this] {
        // Reported before the change is tried, so the tap counts even if the scene does not leave.
        ReportToInitialTutorial(Tutorial::Step::MenuNovelButtonTap);
        OnClickSceneButton(Trigger::NovelSelect);
    });
    SetButtonEvent(*parts.options, [this] { Start(CommonOptionDialog::LoadAndOpenDialog()); });
    SetButtonEvent(*parts.terms, [this] { Start(OpenSupportPage(SupportPage::Terms)); });
    SetButtonEvent(*parts.inquiry, [this] { Start(OpenSupportPage(SupportPage::Inquiry)); });
    SetSceneButton(*parts.title, Trigger::Title);
}

// The tab is handed over only if the scene leaves: a parameter passes on until somebody replaces it.
void SubMenu::OpenWeaponList() {
    if (OnClickSceneButton(Trigger::StrengthGuardian))
        CurrentSceneController()->SetSceneStateParam(StrengthType::Weapon);
}

} // namespace orvane
