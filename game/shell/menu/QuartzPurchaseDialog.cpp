#include "game/shell/menu/QuartzPurchaseDialog.h"

#include "game/data/text/Localization.h"
#include "game/ui/dialog/Ask.h"

namespace orvane {

CommonDialogOk& QuartzPurchaseDialog::CreateNotice() {
    return ShowNotice({.title = Localization::GetText(Labels::KEY_QUARTZSHOP_01), .text = "準備中です"});
}

} // namespace orvane
