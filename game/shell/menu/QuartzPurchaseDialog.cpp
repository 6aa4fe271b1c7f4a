/*
 * Shows the notice that quartz is not on sale and ties a screen's question to it. One form ends
 * after that notice; the other repeats its question until the player declines.
 */
#include "game/shell/menu/QuartzPurchaseDialog.h"

#include "game/data/text/Localization.h"
#include "game/ui/dialog/CommonDialogs.h"

namespace orvane {

CommonDialogOk& QuartzPurchaseDialog::CreateNotice() {
    return ShowNotice({.title = Localization::GetText(Labels::KEY_QUARTZSHOP_01), .text = "準備中です"});
}

Task<> OfferQuartz(DialogQuestion question) {
    if (co_await Ask(question)) co_await QuartzPurchaseDialog::CreateNotice().Answer();
}

Task<> OfferQuartz(DialogQuestion question, DialogNotice closedShop) {
    while (co_await Ask(question)) co_await Tell(closedShop);
}

} // namespace orvane
