#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// A dialog on a content of its own for which OK and close mean the same. The content's "OkButton", if any, is wired.
class StandardDialogBase : public CommonDialogBase {
public:
    void SetTitleText(const Caption& title) { SetText(title); }
    void SetOnButtonClickCallback(Callback<> closedOrOk);

protected:
    // Binds the OK button, then calls `SetContent`.
    void Initialize() override;
    virtual void SetContent() {}
    virtual void OnClickButtonOk() { FadeOut(DialogAnswer::Ok); }
};

} // namespace orvane
