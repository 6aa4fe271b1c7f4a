/*
 * Builds the title's support, data hand-over and cache dialogs and runs the work behind their
 * buttons. Each SetContent binds the nodes of its dialog and ties the buttons to answers or to
 * routines. The hand-over goes from the input screen through a verifying call to the confirm
 * screen, and from there through a binding call to the end of the dialog; both calls share Enforce
 * and the pair stored in entered. The cache dialog asks, clears while a waiting indicator shows,
 * reports and closes.
 */
#include "game/screens/start/title/TitleDialogs.h"

#include "engine/base/Log.h"
#include "engine/base/Utf8.h"
#include "engine/platform/Platform.h"
#include "game/data/app/AppInfo.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/settings/OperatorSettings.h"
#include "game/data/text/Localization.h"
#include "game/framework/resource/ResourceLoader.h"
#include "game/media/assets/PathConstant.h"
#include "game/screens/start/title/TitleTexts.h"
#include "game/server/Send.h"
#include "game/shell/menu/SupportPage.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/layers/WaitingIndicator.h"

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

} // namespace

void TitleSupportDialog::SetContent() {
    SetTitleText(Localization::GetText(Labels::KEY_TITLE_01));
    const auto parts = BindParts<SupportParts>(Front());
    SetAnswerButton(*parts.close, DialogAnswer::Closed);
    SetButtonEvent(*parts.news, {this, [this] { Start(OpenSupportPage(SupportPage::News)); }});
    // The address is looked up at the press, not when the dialog is built.
    SetButtonEvent(*parts.official, {this, [] { Platform::OpenUrl(OperatorSettings::Get().officialSiteUrl); }});
    SetButtonEvent(*parts.inquiry, {this, [this] { Start(OpenSupportPage(SupportPage::Inquiry)); }});
    SetButtonEvent(*parts.terms, {this, [this] { Start(OpenSupportPage(SupportPage::Terms)); }});
}

namespace {

const auto titleMigrationDialogCheck = PartsCheck::Of<TitleMigrationDialog::Parts>(Title::Path, Title::AssetDataDialog);

// Both limits count UTF-16 units, not characters: a password of four emoji that take two units
// each has length 8 and passes.
constexpr std::size_t shortestCode = 24;
constexpr std::size_t shortestPassword = 8;

const Markup& MismatchText() {
    return Localization::GetText(Labels::KEY_TITLE_05);
}

} // namespace

void TitleMigrationDialog::SetContent() {
    SetTitleText(Localization::GetText(Labels::KEY_TITLE_03));
    // Kept in the member, because the routines started by the buttons go on using the parts long
    // after this method has returned.
    parts = BindParts<Parts>(Front());
    SetAnswerButton(*parts.cancelInput, DialogAnswer::Closed);
    SetAnswerButton(*parts.cancelConfirm, DialogAnswer::Closed);
    SetButtonEvent(*parts.check, {this, [this] { Start(Check()); }});
    SetButtonEvent(*parts.inherit, {this, [this] { Start(Inherit()); }});
    parts.warning.SetActive(false);
    ShowScreen(parts.inputScreen);
}

// Compares addresses, not contents, so the argument must be one of the two screens in the parts
// member itself. A copy would match neither, and both screens would be hidden.
void TitleMigrationDialog::ShowScreen(const Part<Node>& screen) {
    parts.inputScreen.SetActive(&screen == &parts.inputScreen);
    parts.confirmScreen.SetActive(&screen == &parts.confirmScreen);
}

// Goes back to the input screen first, since the warning text lies on it. A failure on the confirm
// screen would otherwise show nothing.
void TitleMigrationDialog::Warn(const Markup& text) {
    ShowScreen(parts.inputScreen);
    parts.warning->SetText(text);
    parts.warning.SetActive(true);
}

Routine TitleMigrationDialog::Check() {
    parts.warning.SetActive(false);
    entered = {parts.code->GetText(), parts.password->GetText()};
    // These cases are answered without a call to the server. A code of 24 units with a password of
    // 7 stops here, and so does the pair that was refused last. Only one refused pair is
    // remembered: after a refusal of A and then of B, A is sent again.
    if (utf8::Utf16Length(entered.code) < shortestCode || utf8::Utf16Length(entered.password) < shortestPassword ||
        entered == lastRefused)
        co_return Warn(MismatchText());

    const std::optional<std::int64_t> userId = co_await Enforce(Purpose::Verify);
    if (!userId) co_return;
    parts.oldUserId->SetText(std::to_string(*userId));
    parts.checkedCode->SetText(entered.code);
    ShowScreen(parts.confirmScreen);
}

Routine TitleMigrationDialog::Inherit() {
    // Sends the pair stored by Check, not what the fields hold now, so the account that is bound
    // is the one the player saw on the confirm screen. On failure Enforce has already gone back to
    // the input screen with its warning.
    if (!co_await Enforce(Purpose::Inherit)) co_return;
    // A player who came from the menu is still logged in, and the start tap would lead back into that account.
    GlobalMemoryData::Reset();
    FadeOut(DialogAnswer::Ok);
}

// Both purposes send the same request and differ only in is_verify, which is true for the check
// and false for the binding.
Task<std::optional<std::int64_t>> TitleMigrationDialog::Enforce(Purpose purpose) {
    const api::AccountMigrationEnforceRequest request{{.platform_type = AppInfo::PlatformType(),
                                                       .platform_user_id = AppLocalSettings::UniqueIdentifier(),
                                                       .migration_code = entered.code,
                                                       .migration_pass = entered.password,
                                                       .is_verify = purpose == Purpose::Verify}};
    // Lives until the coroutine ends, and so spans the call as well as the warning after it.
    const InputHold hold;
    const auto answer = co_await ShowWaitingFor(Send(request, {.handlesRefusals = true}));
    if (answer) co_return answer->account.user_id;

    // A call that failed says nothing about the pair, which may be tried again.
    const bool wasRefused = answer.error().code.has_value();
    // An error with a code is a refusal by the server; one without a code is a failed call. Only
    // the first is stored, so after a lost connection the same pair passes the test in Check and
    // can be sent again.
    if (wasRefused) lastRefused = entered;
    Warn(wasRefused ? MismatchText() : TitleTexts::ConnectionError());
    co_return std::nullopt;
}

namespace {

struct CacheParts {
    Part<Text> text{"MainText/Text"};
    Part<Button> cancel{"NoButton"};
    Part<Button> clear{"YesButton"};
    Part<Button> clearAndDownload{"NextButton"};
};

const auto titleCacheClearDialogCheck = PartsCheck::Of<CacheParts>(Title::Path, Title::AssetCacheDialog);

// Gives the names of the files that could not be deleted. The hold and the indicator end with this
// coroutine, so they are gone before ClearProc shows the result and waits for the player to answer
// it.
Task<std::vector<std::string>> ClearCache() {
    const InputHold hold;
    const WaitingIndicator waiting;
    const auto clearing = ResourceLoader::Global().ClearCache();
    // Suspends until the work is done, so that the Wait below finds a finished result and does not
    // block the thread that draws the indicator.
    co_await Until([&] { return clearing.IsDone(); });
    co_return clearing.Wait();
}

// Zero gives the fixed text for success; 3 files left give a message that begins with "3件".
Markup ResultText(std::size_t filesLeft) {
    if (filesLeft == 0) return Localization::GetText(Labels::KEY_TITLE_14);
    return Format(Markup("{0}件のキャッシュデータを削除できませんでした。"), filesLeft);
}

} // namespace

void TitleCacheClearDialog::SetContent() {
    SetTitleText(Localization::GetText(Labels::KEY_TITLE_09));
    const auto parts = BindParts<CacheParts>(Front());
    parts.text->SetText(Localization::GetText(Labels::KEY_TITLE_10));
    SetAnswerButton(*parts.cancel, DialogAnswer::Closed);
    SetButtonEvent(*parts.clear, {this, [this] { Start(ConfirmAndClear()); }});
    parts.clearAndDownload->SetInteractable(false);
}

// A no ends the routine here and leaves the dialog open with nothing deleted.
Routine TitleCacheClearDialog::ConfirmAndClear() {
    if (co_await Ask({.title = Localization::GetText(Labels::KEY_TITLE_11),
                      .text = Localization::GetText(Labels::KEY_TITLE_12)}))
        co_await ClearProc();
}

Routine TitleCacheClearDialog::ClearProc() {
    co_await EndOfFrame();
    const std::vector<std::string> left = co_await ClearCache();
    for (const std::string& file : left) Log::Warn("The cached file {} could not be deleted", file);

    // The dialog closes only once the player has answered the report.
    co_await Tell({.title = Localization::GetText(Labels::KEY_TITLE_13), .text = ResultText(left.size())});
    Close();
}

} // namespace orvane
