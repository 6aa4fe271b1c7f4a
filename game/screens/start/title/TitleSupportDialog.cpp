/*
 * Fills the support dialog and wires its buttons. Three of them open a web page inside the game
 * through `ShowPage`, one hands an address to the platform, and the close button gives the dialog
 * its answer. The addresses are read at the tap, not when the dialog is built.
 */
#include "game/screens/start/title/TitleSupportDialog.h"

#include "engine/platform/Platform.h"
#include "game/data/app/AppInfo.h"
#include "game/data/settings/OperatorSettings.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/PathConstant.h"
#include "game/ui/dialog/CommonDialogWebView.h"

namespace orvane {

namespace {

struct SupportParts {
    Part<Button> close{"NoButton"};
    Part<Button> news{"NewsButton"};
    Part<Button> official{"OfficialButton"};
    Part<Button> inquiry{"InquiryButton"};
    Part<Button> terms{"TermsOfServiceButton"};
};

using Title = PathConstant::BuiltIn::Title;
const auto titleSupportDialogCheck = PartsCheck::Of<SupportParts>(Title::Path, Title::AssetSupDialog);

void ShowPage(const std::string& url, Labels title) {
    CommonDialogWebView::Create(url, Localization::GetText(title)).Show();
}

} // namespace

void TitleSupportDialog::SetContent() {
    SetTitleText(Localization::GetText(Labels::KEY_TITLE_01));
    const auto parts = BindParts<SupportParts>(Front());
    // The one button that is wired to an answer. The four below get plain events, so showing a
    // page does not end the wait on `Answer` in `TitleUIController::OpenTitleOptionDialog`.
    SetAnswerButton(*parts.close, DialogAnswer::Closed);
    SetButtonEvent(*parts.news, {this, [] { ShowPage(AppInfo::InformationUrl(), Labels::KEY_SUPPORT_09); }});
    SetButtonEvent(*parts.official, {this, [] { Platform::OpenUrl(OperatorSettings::Get().officialSiteUrl); }});
    SetButtonEvent(*parts.inquiry, {this, [] { ShowPage(AppInfo::InquiryUrl(), Labels::KEY_SUPPORT_10); }});
    SetButtonEvent(*parts.terms, {this, [] { ShowPage(AppInfo::TermsUrl(), Labels::KEY_SUPPORT_02); }});
}

} // namespace orvane
