/*
 * Opens the two dialogs of a weapon room purchase, the question before it and the result after it.
 * Each `Open` binds the template's parts, ties its buttons to answers, fills in the numbers once
 * and returns the dialog, whose answer the caller can await. Nothing is bought or stored here.
 */
#include "game/screens/shop/ShopDialogs.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"

namespace orvane {
namespace {

struct ConfirmParts {
    // Names the template both for the check below and for `OpenDialog`, so the two cannot drift
    // apart.
    static constexpr char look[] = "shopWeaponLimitExtendCheckDialog";

    Part<Text> detail{"DetailText"};
    Part<Text> before{"BeforeWpLim"};
    Part<Text> after{"AfterWpLim"};
    Part<Text> quartz{"QuartzNumber"};
    Part<Button> cancel{"CancelButton"};
    Part<Button> ok{"OKButton"};
};

struct ResultParts {
    static constexpr char look[] = "shopWeaponLimitExtendFinishDialog";

    Part<Text> before{"BeforeWpLim"};
    Part<Text> after{"AfterWpLim"};
    Part<Text> highest{"MaxWpLimText"};
    Part<Button> ok{"OKButton"};
};

const auto shopDialogsChecks = {PartsCheck::Of<ConfirmParts>(Archives::shop, ConfirmParts::look),
                                PartsCheck::Of<ResultParts>(Archives::shop, ResultParts::look)};

} // namespace

// Takes the current limit and works out the rest from constants. The limit shown as "after" is
// thus a forecast; the one that holds comes with the server's answer.
ExpandPurchaseConfirmDialog& ExpandPurchaseConfirmDialog::Open(int limit) {
    constexpr int price = CommonConstant::WEAPON_POSSESSION_ADD_PRICE;
    constexpr int slots = CommonConstant::WEAPON_POSSESSION_ADD_NUMBER;
    auto& dialog = OpenDialog<ExpandPurchaseConfirmDialog>(ConfirmParts::look);
    const auto parts = BindParts<ConfirmParts>(dialog.Front());
    dialog.SetText(Localization::GetText(Labels::KEY_SHOP_002));
    // Leaves the player the two buttons below, which answer No and Yes.
    dialog.SetVisibleButtonClose(false);
    dialog.SetAnswerButton(*parts.cancel, DialogAnswer::No);
    dialog.SetAnswerButton(*parts.ok, DialogAnswer::Yes);
    parts.detail->SetText(Format(Localization::GetText(Labels::KEY_SHOP_006), price, slots));
    parts.before->SetText(std::to_string(limit));
    // Widened before the addition, so a limit near the top of `int` cannot overflow.
    parts.after->SetText(std::to_string(std::int64_t{limit} + slots));
    parts.quartz->SetText(std::to_string(GlobalMemoryData::Player().TotalQuartz()));
    return dialog;
}

// The three limits are shown as they are given, with no check that they fit together.
// `highestLimit` is set into a sentence, while the other two stand alone as numbers.
ExpandPurchaseResultDialog& ExpandPurchaseResultDialog::Open(int oldLimit, int newLimit, int highestLimit) {
    auto& dialog = OpenDialog<ExpandPurchaseResultDialog>(ResultParts::look);
    const auto parts = BindParts<ResultParts>(dialog.Front());
    dialog.SetText(Localization::GetText(Labels::KEY_SHOP_009));
    dialog.SetAnswerButton(*parts.ok, DialogAnswer::Ok);
    parts.before->SetText(std::to_string(oldLimit));
    parts.after->SetText(std::to_string(newLimit));
    parts.highest->SetText(Format(Localization::GetText(Labels::KEY_SHOP_008), highestLimit));
    return dialog;
}

} // namespace orvane
