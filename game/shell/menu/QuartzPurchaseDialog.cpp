#include "game/shell/menu/QuartzPurchaseDialog.h"

#include "game/data/text/Localization.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogs.h"

namespace orvane {

void QuartzPurchaseDialog::CreateNotice(Callback<> purchaseFinishCallback) {
    CommonDialogOk& notice =
        ShowNotice({.title = Localization::GetText(Labels::KEY_QUARTZSHOP_01), .text = "準備中です"});
    const auto finish = [&notice, purchaseFinishCallback] {
        notice.Remove();
        purchaseFinishCallback();
    };
    notice.SetOnButtonClickCallBack({&notice, finish}, {&notice, finish});
}

} // namespace orvane
