/*
 * Chains two dialogs into one task: a question whose refusal ends it at once, then the purchase
 * dialog, whose callback ends the wait.
 */
#include "game/screens/quest/map/dialogs/QuartzOffer.h"

#include "game/shell/menu/QuartzPurchaseDialog.h"
#include "game/ui/dialog/Ask.h"

namespace orvane {

Task<> OfferQuartz(Labels title) {
    const DialogQuestion question{.title = Localization::GetText(title),
                                  .text = Localization::GetText(Labels::KEY_ROUTE_MAP_52),
                                  .yes = Localization::GetText(Labels::KEY_ROUTE_MAP_COMMON_02),
                                  .no = Localization::GetText(Labels::KEY_ROUTE_MAP_COMMON_01),
                                  .size = DialogSizeType::MEDIUM};
    if (!co_await Ask(question)) co_return;

    const Owner whileWaiting;
    // The callback resolves its own copy of `closed`, so this relies on copies sharing one result
    // with the one awaited here.
    const Pending<bool> closed;
    QuartzPurchaseDialog::CreateNotice({&whileWaiting, [closed] { closed.Resolve(true); }});
    co_await closed;
}

} // namespace orvane
