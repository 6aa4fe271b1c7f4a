#pragma once

#include "game/ui/dialog/CommonDialogs.h"

namespace orvane {

class PageView;

// A web page in a large dialog. One for information is closed by its close button or by the page; one with `yesNo`, as
// for the terms of use, has the two answer buttons instead, and a page that closes itself leads back to the first.
class CommonDialogWebView : public CommonDialogYesNo {
public:
    // On no layer until `Show`.
    static CommonDialogWebView& Create(std::string url, const Caption& title, bool yesNo = false);

    explicit CommonDialogWebView(bool yesNo) : yesNo(yesNo) {}

    void LoadURL(std::string url);

    // No caller yet.
    void SetOnCloseCallback(Callback<> close) { SetOnAnswer(DialogAnswer::Closed, std::move(close)); }
    void SetOnYesNoButtonClickCallBack(Callback<> yes, Callback<> no);
    // Closing by code counts as OK, so that it can be told from the player's closing.
    void OnClickButtonClose() { FadeOut(DialogAnswer::Ok); }
    void SetOnOkCallback(Callback<> ok) { SetOnAnswer(DialogAnswer::Ok, std::move(ok)); }

protected:
    void Initialize() override;

private:
    void HearPage(const std::string& message);

    bool yesNo;
    std::string firstUrl;
    Handle<PageView> view;
};

} // namespace orvane
