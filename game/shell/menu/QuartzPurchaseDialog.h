#pragma once

namespace orvane {

class CommonDialogOk;

// Where every offer to buy quartz leads. Quartz is not on sale, so all of them end in a notice that says so.
class QuartzPurchaseDialog {
public:
    static void Create() { CreateNotice(); }
    // Await its answer to go on after the purchase.
    static CommonDialogOk& CreateNotice();
};

} // namespace orvane
