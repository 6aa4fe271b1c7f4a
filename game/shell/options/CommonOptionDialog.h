#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/ui/dialog/CommonDialogs.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

class CommonOptionCutIn;
class CommonOptionMulti;
class CommonOptionPush;
class CommonOptionVolume;

// The settings of the sub menu: sound, cut-ins, co-op and notifications. A change acts at once. OK, the only way out,
// stores them all and sends the server the switches that it keeps.
//
//     Start(CommonOptionDialog::LoadAndOpenDialog());
class CommonOptionDialog final : public StandardDialogBase {
public:
    // Shows the waiting indicator until the dialog has appeared.
    static Task<> LoadAndOpenDialog();

    explicit CommonOptionDialog(LoadedAssets assets) : assets(std::move(assets)) {}

private:
    void SetContent() override;
    void OnFadeInFinish() override;
    void OnClickButtonOk() override;
    Routine SaveAndClose();

    LoadedAssets assets;
    std::optional<WaitingIndicator> opening{std::in_place};
    Handle<CommonOptionVolume> volumePanel;
    Handle<CommonOptionCutIn> cutInPanel;
    Handle<CommonOptionMulti> multiPlayPanel;
    Handle<CommonOptionPush> pushNotificationPanel;
};

} // namespace orvane
