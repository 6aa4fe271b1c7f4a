#include "game/shell/menu/SupportPage.h"

#include "game/data/app/AppInfo.h"
#include "game/data/text/Localization.h"
#include "game/server/Send.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogWebView.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

const std::string& AddressOf(SupportPage page) {
    return page == SupportPage::Terms ? AppInfo::TermsUrl() : AppInfo::InquiryUrl();
}

const Markup& TitleOf(SupportPage page) {
    return Localization::GetText(page == SupportPage::Terms ? Labels::KEY_SUPPORT_02 : Labels::KEY_SUPPORT_10);
}

// False when there is no answer, which the player has read.
Task<bool> AskForAddresses() {
    const api::TitleGetRequest request{{.platform_type = AppInfo::PlatformType()}};
    const auto answer = co_await ShowWaitingFor(Send(request, AppInfo::SetFromTitle));
    // On the title no dialog tells of a failed call.
    if (!answer && !answer.error().code)
        co_await Tell({.title = Localization::GetText(Labels::KEY_TITLE_WARNING_006),
                       .text = "通信エラーが発生しました",
                       .isError = true});
    co_return bool(answer);
}

} // namespace

Task<> OpenSupportPage(SupportPage page) {
    const InputHold hold;
    if (AddressOf(page).empty() && !co_await AskForAddresses()) co_return;
    CommonDialogWebView::Create(AddressOf(page), TitleOf(page)).Show();
}

} // namespace orvane
