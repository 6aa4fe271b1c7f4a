#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// What the ready-made dialogs share: a main text that scrolls when it is long, and the answer buttons that their
// content has: "OkButton", "YesButton", "NoButton", and "NextButton" for `DialogAnswer::Other`.
class MessageDialog : public CommonDialogBase {
public:
    using CommonDialogBase::SetText;
    // A short text is told by the bell, which an error has hurt.
    void SetText(const Caption& header, const Caption& mainText, bool isError = false);

    // To change a label or an image, or to dim one.
    Button& GetButton(DialogAnswer answer) const;

protected:
    void Initialize() override;
    void SetMainText(const Caption& text);

private:
    void ShowSpeaker(std::string_view picture);
};

} // namespace orvane
