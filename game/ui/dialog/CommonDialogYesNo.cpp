/*
 * Makes the two-button question dialog and files its callbacks under `Closed`, `Yes` and `No`,
 * each call replacing all three.
 */
#include "game/ui/dialog/CommonDialogYesNo.h"

namespace orvane {

CommonDialogYesNo& CommonDialogYesNo::Create(DialogSizeType size) {
    return CreateDialog<CommonDialogYesNo>("CommonDialogYesNo", size);
}

void CommonDialogYesNo::SetOnButtonClickCallBack(Callback<> close, Callback<> yes, Callback<> no) {
    SetOnAnswer(DialogAnswer::Closed, std::move(close));
    SetOnAnswer(DialogAnswer::Yes, std::move(yes));
    SetOnAnswer(DialogAnswer::No, std::move(no));
}

} // namespace orvane
