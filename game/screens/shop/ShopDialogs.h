#pragma once

// The dialogs about room for weapons. They only show and ask; a question's assent is `DialogAnswer::Yes`.

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// The price of more room for weapons, and the limit before and after.
class ExpandPurchaseConfirmDialog : public CommonDialogBase {
public:
    static ExpandPurchaseConfirmDialog& Open(int limit);
};

class ExpandPurchaseResultDialog : public CommonDialogBase {
public:
    static ExpandPurchaseResultDialog& Open(int oldLimit, int newLimit, int highestLimit);
};

} // namespace orvane
