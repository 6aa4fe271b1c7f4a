#include "game/screens/gacha/draw/LotteryBonusDialog.h"

#include "game/screens/gacha/draw/GachaCalls.h"
#include "game/server/CommonConstant.h"

namespace orvane {

void LotteryBonusDialog::Initialize() {
    CommonDialogYesNo::Initialize();
    SetText("確認");
    ChangeYesButtonLabelText("召喚する！");
    ChangeNoButtonLabelText("キャンセル");
    const auto draw = [this] { PlayGacha(*scene, gacha->gacha_id, CommonConstant::GACHA_PAYMENT_TYPE::BONUS); };
    SetOnAnswer(DialogAnswer::Yes, {this, draw});
}

} // namespace orvane
