/*
 * Opens the dialog of this name at medium size and sets its localized text before handing it to
 * the caller.
 */
#include "game/waiting/battle/BattleAutoSettingDialog.h"

#include "game/data/text/Localization.h"

namespace orvane {

BattleAutoSettingDialog& BattleAutoSettingDialog::Create() {
    auto& dialog = OpenDialog<BattleAutoSettingDialog>("BattleAutoSettingDialog", DialogSizeType::MEDIUM);
    dialog.SetText(Localization::GetText(Labels::KEY_BATTLE_140));
    return dialog;
}

} // namespace orvane
