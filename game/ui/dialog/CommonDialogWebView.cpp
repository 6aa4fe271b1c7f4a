/*
 * Shows a web page in a dialog that either informs or asks for a yes or no, as `yesNo` settles
 * before `Initialize` lays out the buttons, and reacts to the page's message "close".
 */
#include "game/ui/dialog/CommonDialogWebView.h"

#include "engine/base/Log.h"
#include "engine/ui/PageView.h"

namespace orvane {

namespace {
constexpr float buttonRowHeight = 100;
} // namespace

CommonDialogWebView& CommonDialogWebView::Create(std::string url, const Caption& title, bool yesNo) {
    auto& dialog = CreateDialog<CommonDialogWebView>("CommonDialogWebView", DialogSizeType::LARGE, yesNo);
    dialog.SetText(title);
    dialog.LoadURL(std::move(url));
    return dialog;
}

void CommonDialogWebView::LoadURL(std::string url) {
    firstUrl = std::move(url);
    // Without a view the address is merely kept in `firstUrl`.
    if (view) view->Load(firstUrl);
}

void CommonDialogWebView::SetOnYesNoButtonClickCallBack(Callback<> yes, Callback<> no) {
    SetOnAnswer(DialogAnswer::Yes, std::move(yes));
    SetOnAnswer(DialogAnswer::No, std::move(no));
}

void CommonDialogWebView::Initialize() {
    MessageDialog::Initialize();
    SetVisibleButtonClose(!yesNo);
    GetButton(DialogAnswer::Yes).GetNode().SetActive(yesNo);
    GetButton(DialogAnswer::No).GetNode().SetActive(yesNo);
    if (!yesNo) {
        Node& sheet = *Part<Node>(Front(), "Sheet");
        // Takes over the room of the hidden buttons. With a pivot y of 0.5, growing by 100 adds 50
        // at either end; moving by 100 * (1 - 0.5) = 50 then keeps one edge in place and gives the
        // other the whole 100.
        sheet.SetSize(sheet.Size() + Vec2{0, buttonRowHeight});
        sheet.SetPosition(sheet.Position() - Vec2{0, buttonRowHeight * (1 - sheet.Pivot().y)});
    }

    view = Part<PageView>(Front(), "MainText");
    if (view) view->Message.Connect(this, [this](const std::string& message) { HearPage(message); });
}

void CommonDialogWebView::HearPage(const std::string& message) {
    Log::Debug("page message: {}", message);
    if (message != "close") return;
    // A page may close itself during the scale-in, when `FadeOut` would refuse.
    yesNo ? LoadURL(firstUrl) : AnswerAtOnce(DialogAnswer::Closed);
}

} // namespace orvane
