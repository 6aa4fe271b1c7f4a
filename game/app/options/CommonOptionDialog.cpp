/*
 * Shows the option dialog and stores what the player sets there. Opening it puts up the waiting
 * layer, which stays until the fade-in ends. The OK button then saves the panels, the local
 * settings and the server's push switches, one after the other, and closes the dialog.
 */
#include "game/app/options/CommonOptionDialog.h"

#include "game/app/assets/AppAssetManager.h"
#include "game/app/assets/PathConstant.h"
#include "game/app/layers/LayerController.h"
#include "game/app/options/CommonOptionPanels.h"
#include "game/app/push/NotificationManager.h"
#include "game/app/settings/PushSettings.h"
#include "game/server/Send.h"
#include "game/server/requests/PlayerRequests.h"
#include "game/ui/InputLock.h"

namespace orvane {

namespace {

struct OptionParts {
    Part<Node> volumn{"VolumnPanel"};
    Part<Node> cutIn{"CutInPanel"};
    Part<Node> multiPlay{"MultiPlayPanel"};
    Part<Node> pushNotification{"PushNotificationPanel"};
};

using Content = PathConstant::Common::Dialog::CommonOption;
const auto check = PartsCheck::Of<OptionParts>(Content::Path, Content::AssetDialog);

} // namespace

Task<> CommonOptionDialog::LoadAndOpenDialog() {
    LayerController::ShowWaiting();
    LoadedAssets assets = co_await AppAssetManager::Load(Content::Path);
    OpenDialog<CommonOptionDialog>(Content::AssetDialog, DialogSizeType::MIDIUM, std::move(assets));
}

void CommonOptionDialog::SetContent() {
    SetTitleText("オプション設定");
    SetVisibleButtonClose(false);

    const auto parts = BindParts<OptionParts>(Front());
    volumnPanel = parts.volumn->Add<CommonOptionVolumn>();
    cutInPanel = parts.cutIn->Add<CommonOptionCutIn>();
    multiPlayPanel = parts.multiPlay->Add<CommonOptionMulti>();
    pushNotificationPanel = parts.pushNotification->Add<CommonOptionPush>();
}

void CommonOptionDialog::OnFadeInFinish() {
    StandardDialogBase::OnFadeInFinish();
    LayerController::HideWaiting();
}

void CommonOptionDialog::OnClickButtonOk() {
    // The lock is held until SaveAndClose has started the fade-out, so a second tap during the
    // save starts nothing.
    if (InputLock::Lock()) Start(SaveAndClose());
}

Routine CommonOptionDialog::SaveAndClose() {
    // The panels hand in their values first, because the steps below store and read the settings.
    volumnPanel->Save();
    cutInPanel->Save();
    multiPlayPanel->Save();
    pushNotificationPanel->Save();
    OptionSetting::Save(); // Before the call, which a player without a connection may leave for the title.

    // Turning the switch off keeps new notices from being set; one that is already waiting has to
    // be cancelled here.
    if (OptionSetting::GetPush().Stamina == NotificationManager::SETTING_DISABLE)
        NotificationManager::CancelLocalPush(NotificationManager::RECOVER_PLAYERS_STAMINA);

    // Without a name this call stores the switches alone.
    co_await Send(api::PlayerChangeNameRequest{{.setting_list = PushSettings::MakePostData(OptionSetting::GetPush())}});
    // Runs once the call has returned, so the dialog stays up and locked until then.
    FadeOut(DialogAnswer::Ok);
    InputLock::UnLock();
}

} // namespace orvane
