#pragma once

#include "engine/base/Callback.h"

namespace orvane {

// Where every offer to buy quartz leads. Quartz is not on sale, so all of them end in a notice that says so.
class QuartzPurchaseDialog {
public:
    static void Create() { CreateNotice(); }
    // The callback runs once, when the notice is gone.
    static void CreateNotice(Callback<> purchaseFinishCallback = nullptr);
};

} // namespace orvane
