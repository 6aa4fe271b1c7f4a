#include "game/shell/menu/SupportPage.h"

#include "game/data/app/AppInfo.h"
#include "game/data/text/Localization.h"
#include "game/server/Send.h"
#include "game/shell/menu/SubMenu.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

struct PageInfo {
    std::string address;
    Labels title;
    bool isKnown;
};

PageInfo Find(SupportPage page) {
    switch (page) {
    case SupportPage::Terms: return {AppInfo::TermsUrl(), Labels::KEY_SUPPORT_02, !AppInfo::TermsUrl().empty()};
    case SupportPage::Inquiry: return {AppInfo::InquiryUrl(), Labels::KEY_SUPPORT_10, !AppInfo::InquiryUrl().empty()};
    case SupportPage::News: return {AppInfo::InformationUrl(), Labels::KEY_SUPPORT_09, AppInfo::HasTitleAnswer()};
    }
    std::unreachable();
}

// False when there is no answer, which the player has read.
Task<bool> AskForAddresses() {
    const api::TitleGetRequest request{{.platform_type = AppInfo::PlatformType()}};
    const auto answer = co_await ShowWaitingFor(Send(request, AppInfo::SetFromTitle));
    // On the title no dialog tells of a failed call.
    if (!answer && !answer.error().code)
        co_await Tell({.title = Localization::GetText(Labels::KEY_TITLE_WARNING_006),
                       .text = "通信エラーが発生しました",
                       .mood = DialogMood::Hurt});
    co_return bool(answer);
}

} // namespace

Task<> OpenSupportPage(SupportPage page) {
    const InputHold hold;
    // The operator's own page stands in for the server's news.
    if (!Find(page).isKnown && !co_await AskForAddresses() && page != SupportPage::News) co_return;
    const PageInfo info = Find(page);
    SubMenu::OpenWebViewDialog(info.address, Localization::GetText(info.title));
}

} // namespace orvane
