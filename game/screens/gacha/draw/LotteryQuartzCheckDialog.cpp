/*
 * Wires the two ways out of the notice that a draw cannot be paid: to the shop, or back.
 */
#include "game/screens/gacha/draw/LotteryQuartzCheckDialog.h"

#include "game/media/assets/Archives.h"

namespace orvane {

namespace {

struct QuartzCheckParts {
    Part<Button> shop{"ShopButton"};
    Part<Button> cancel{"CancelButton"};
};

const auto lotteryQuartzCheckDialogCheck =
    PartsCheck::Of<QuartzCheckParts>(Archives::lotteryDialogs, "LotteryQuartzCheckDialog");

} // namespace

void LotteryQuartzCheckDialog::Initialize() {
    const auto parts = BindParts<QuartzCheckParts>(Front());
    SetText("確認");
    SetButtonEvent(*parts.shop, {this, [this] { OnClickShop(); }});
    SetButtonEvent(*parts.cancel, {this, [this] { AnswerAtOnce(DialogAnswer::Closed); }});
}

// Asks for the scene change, then fades out with Ok, which sets this way out apart from Cancel's
// Closed.
void LotteryQuartzCheckDialog::OnClickShop() {
    scene->ChangeScene(SceneFlow::Trigger::Shop);
    FadeOut(DialogAnswer::Ok);
}

} // namespace orvane
