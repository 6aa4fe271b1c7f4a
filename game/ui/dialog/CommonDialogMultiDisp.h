#pragma once

#include "game/ui/dialog/CommonDialogYesNo.h"

namespace orvane {

// A text of several pages, with a yes, a no and a third button.
class CommonDialogMultiDisp : public CommonDialogYesNo {
public:
    // On no layer until `Show`.
    static CommonDialogMultiDisp& Create();

    // Begins at the first page.
    void SetText(const Caption& header, std::vector<Caption> pageTexts);
    void SetOnButtonClickCallBack(Callback<> close, Callback<> yes, Callback<> no, Callback<> other);

    void ChangeOtherButtonLabelText(const Caption& label) { GetButton(DialogAnswer::Other).SetLabelText(label); }
    void ChangeOtherButtonImage(std::string_view sprite) { GetButton(DialogAnswer::Other).SetButtonImage(sprite); }

protected:
    void Initialize() override;
    void OnChangePage(int page, int direction) override;

private:
    std::vector<Caption> pages;
};

} // namespace orvane
