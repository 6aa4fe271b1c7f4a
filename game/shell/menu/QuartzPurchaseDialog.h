#pragma once

#include "engine/base/Routine.h"
#include "game/ui/dialog/Ask.h"

namespace orvane {

// Where every offer to buy quartz leads. Quartz is not on sale, so all of them end in a notice that says so.
class QuartzPurchaseDialog {
public:
    static void Create() { CreateNotice(); }
    // Await its answer to go on after the purchase.
    static CommonDialogOk& CreateNotice();
};

// For a player who has too little Quartz: the screen's question whether to buy some, and the shop. It ends when all of
// that has closed.
Task<> OfferQuartz(DialogQuestion question);
// From a screen that does not lead to the shop. Its own notice says so, and then the question comes again.
Task<> OfferQuartz(DialogQuestion question, DialogNotice closedShop);

} // namespace orvane
