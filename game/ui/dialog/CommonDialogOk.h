#pragma once

#include "game/ui/dialog/MessageDialog.h"

namespace orvane {

// A message with one button. Most callers want `Tell`.
class CommonDialogOk : public MessageDialog {
public:
    // On no layer until `Show`.
    static CommonDialogOk& Create(DialogSizeType size = DialogSizeType::SMALL);

    void SetOnButtonClickCallBack(Callback<> close, Callback<> ok);

    void ChangeOkButtonLabelText(const Caption& label) { GetButton(DialogAnswer::Ok).SetLabelText(label); }
    void ChangeOkButtonImage(std::string_view sprite) { GetButton(DialogAnswer::Ok).SetButtonImage(sprite); }
};

} // namespace orvane
