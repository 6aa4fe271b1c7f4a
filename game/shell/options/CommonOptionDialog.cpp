/*
 * Loads the option dialog's assets, fills the dialog with four panels, and stores their settings
 * on OK. LoadAndOpenDialog moves the loaded assets into the dialog, which owns them from then on.
 * SetContent adds one panel component to each part and keeps the handles that SaveAndClose later
 * uses.
 */
#include "game/shell/options/CommonOptionDialog.h"

#include "game/data/settings/OptionSetting.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/PathConstant.h"
#include "game/server/Send.h"
#include "game/server/requests/PlayerRequests.h"
#include "game/shell/options/CommonOptionPanels.h"
#include "game/shell/push/NotificationManager.h"
#include "game/ui/InputLock.h"

namespace orvane {

namespace {

struct OptionParts {
    Part<Node> volume{"VolumnPanel"};
    Part<Node> cutIn{"CutInPanel"};
    Part<Node> multiPlay{"MultiPlayPanel"};
    Part<Node> pushNotification{"PushNotificationPanel"};
};

using Content = PathConstant::Common::Dialog::CommonOption;
const auto commonOptionDialogCheck = PartsCheck::Of<OptionParts>(Content::Path, Content::AssetDialog);

} // namespace

Task<> CommonOptionDialog::LoadAndOpenDialog() {
    // Covers the loading. The dialog's own `opening` takes over from its construction until the
    // fade-in has finished, and since this one still lives at that point, the indicator shows no
    // gap.
    const WaitingIndicator untilOpened;
    LoadedAssets assets = co_await AppAssetManager::Load(Content::Path);
    OpenDialog<CommonOptionDialog>(Content::AssetDialog, DialogSizeType::MEDIUM, std::move(assets));
}

void CommonOptionDialog::SetContent() {
    SetTitleText("オプション設定");
    SetVisibleButtonClose(false);

    const auto parts = BindParts<OptionParts>(Front());
    volumePanel = parts.volume->Add<CommonOptionVolume>();
    cutInPanel = parts.cutIn->Add<CommonOptionCutIn>();
    multiPlayPanel = parts.multiPlay->Add<CommonOptionMulti>();
    pushNotificationPanel = parts.pushNotification->Add<CommonOptionPush>();
}

void CommonOptionDialog::OnFadeInFinish() {
    StandardDialogBase::OnFadeInFinish();
    opening.reset();
}

void CommonOptionDialog::OnClickButtonOk() {
    Start(SaveAndClose());
}

Routine CommonOptionDialog::SaveAndClose() {
    // Input stays held until the routine ends, so that a second tap on OK cannot start another
    // save.
    const InputHold hold;
    // The panels must write first: both OptionSetting::Save and the request below read the options
    // in memory.
    volumePanel->Save();
    cutInPanel->Save();
    multiPlayPanel->Save();
    pushNotificationPanel->Save();
    OptionSetting::Save(); // Before the call, which a player without a connection may leave for the title.
    // SetLocalPush looks at the switch only when a notice is scheduled. One that is already
    // pending would still appear if it were not cancelled here.
    if (OptionSetting::GetPush().Stamina == NotificationManager::SETTING_DISABLE)
        NotificationManager::CancelLocalPush(NotificationManager::RECOVER_PLAYERS_STAMINA);

    // Without a name this call stores the switches alone.
    const auto switches = PushSettings::MakePostData(OptionSetting::GetPush());
    // The result is not looked at. If the call comes back failed, the dialog still closes, with
    // the settings already saved.
    co_await ShowWaitingFor(Send(api::PlayerChangeNameRequest{{.setting_list = switches}}));
    FadeOut(DialogAnswer::Ok);
}

} // namespace orvane
