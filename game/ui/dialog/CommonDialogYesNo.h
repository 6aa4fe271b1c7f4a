#pragma once

#include "game/ui/dialog/MessageDialog.h"

namespace orvane {

// A question with two buttons. Most callers want `Ask`.
class CommonDialogYesNo : public MessageDialog {
public:
    // On no layer until `Show`.
    static CommonDialogYesNo& Create(DialogSizeType size = DialogSizeType::SMALL);

    void SetOnButtonClickCallBack(Callback<> close, Callback<> yes, Callback<> no);

    void ChangeYesButtonLabelText(const Caption& label) { GetButton(DialogAnswer::Yes).SetLabelText(label); }
    void ChangeYesButtonImage(std::string_view sprite) { GetButton(DialogAnswer::Yes).SetButtonImage(sprite); }
    void ChangeYesButtonInteractable(bool value) { GetButton(DialogAnswer::Yes).SetInteractable(value); }
    void ChangeNoButtonLabelText(const Caption& label) { GetButton(DialogAnswer::No).SetLabelText(label); }
    void ChangeNoButtonImage(std::string_view sprite) { GetButton(DialogAnswer::No).SetButtonImage(sprite); }
};

// The error reports of a purchase have the same two buttons.
using CommonDialogError = CommonDialogYesNo;

} // namespace orvane
