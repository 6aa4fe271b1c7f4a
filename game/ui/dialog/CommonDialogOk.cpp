/*
 * Makes the one-button message dialog and files its two callbacks under the answers `Closed` and
 * `Ok`.
 */
#include "game/ui/dialog/CommonDialogOk.h"

namespace orvane {

CommonDialogOk& CommonDialogOk::Create(DialogSizeType size) {
    return CreateDialog<CommonDialogOk>("CommonDialogOk", size);
}

void CommonDialogOk::SetOnButtonClickCallBack(Callback<> close, Callback<> ok) {
    SetOnAnswer(DialogAnswer::Closed, std::move(close));
    SetOnAnswer(DialogAnswer::Ok, std::move(ok));
}

} // namespace orvane
