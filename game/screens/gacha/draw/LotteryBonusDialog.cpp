/*
 * Fills in the question's texts once the base dialog has set itself up.
 */
#include "game/screens/gacha/draw/LotteryBonusDialog.h"

namespace orvane {

void LotteryBonusDialog::Initialize() {
    CommonDialogYesNo::Initialize();
    SetText("確認");
    ChangeYesButtonLabelText("召喚する！");
    ChangeNoButtonLabelText("キャンセル");
}

} // namespace orvane
