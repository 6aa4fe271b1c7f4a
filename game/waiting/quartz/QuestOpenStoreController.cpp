/*
 * Asks with the caller's title and text whether to visit the shop, and opens the shop's notice
 * only on a yes.
 */
#include "game/waiting/quartz/QuestOpenStoreController.h"

#include "game/data/text/Localization.h"
#include "game/shell/menu/QuartzPurchaseDialog.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogs.h"

namespace orvane {

// The captions are taken by value because they belong to a coroutine, which could outlast a
// caller's temporaries while it waits for the answer.
Task<> QuestOpenStoreController::Offer(Caption title, Caption description) {
    CommonDialogYesNo& dialog = ShowQuestion({.title = title,
                                              .text = description,
                                              .yes = Localization::GetText(Labels::KEY_QUARTZSHOP_01),
                                              .no = Localization::GetText(Labels::KEY_COMMON_BUTTON_CLOSE),
                                              .size = DialogSizeType::MEDIUM});
    dialog.ChangeYesButtonImage("cmnbtn_sec");
    if (co_await dialog.Answer() == DialogAnswer::Yes) QuartzPurchaseDialog::CreateNotice();
}

} // namespace orvane
