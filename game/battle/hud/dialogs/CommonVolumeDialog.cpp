#include "game/battle/hud/dialogs/CommonVolumeDialog.h"

#include "game/data/settings/OptionSetting.h"
#include "game/data/text/Localization.h"

namespace orvane {

CommonVolumeDialog& CommonVolumeDialog::Create() {
    return OpenDialog<CommonVolumeDialog>("CommonVolumnDialog", DialogSizeType::MEDIUM);
}

void CommonVolumeDialog::Initialize() {
    BattleMenuDialog::Initialize();
    SetText(Localization::GetText(Labels::KEY_ROUTE_MAP_18));
}

// The sliders have already written into the options in memory.
void CommonVolumeDialog::OnFadeOutFinish() {
    OptionSetting::Save();
    BattleMenuDialog::OnFadeOutFinish();
}

} // namespace orvane
