/*
 * Runs the receiving side of a data hand-over in two steps. Check stores the typed pair, has it
 * verified and shows the account found; Inherit sends the stored pair again to bind the device and
 * ends the dialog. Both go through Enforce, which on failure returns no id and has already brought
 * back the input screen with a warning.
 */
#include "game/screens/start/title/TitleMigrationDialog.h"

#include "engine/base/Utf8.h"
#include "game/data/app/AppInfo.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/media/assets/PathConstant.h"
#include "game/screens/start/title/TitleTexts.h"
#include "game/server/Send.h"
#include "game/ui/InputLock.h"

namespace orvane {

namespace {

using Title = PathConstant::BuiltIn::Title;
const auto titleMigrationDialogCheck = PartsCheck::Of<TitleMigrationDialog::Parts>(Title::Path, Title::AssetDataDialog);

// Lengths in UTF-16 units, so a character outside the basic plane counts as two.
constexpr std::size_t shortestCode = 24;
constexpr std::size_t shortestPassword = 8;

const Markup& MismatchText() {
    return Localization::GetText(Labels::KEY_TITLE_05);
}

} // namespace

void TitleMigrationDialog::SetContent() {
    SetTitleText(Localization::GetText(Labels::KEY_TITLE_03));
    // Held in the member because the button routines use the parts after this method has returned.
    parts = BindParts<Parts>(Front());
    SetAnswerButton(*parts.cancelInput, DialogAnswer::Closed);
    SetAnswerButton(*parts.cancelConfirm, DialogAnswer::Closed);
    SetButtonEvent(*parts.check, {this, [this] { Start(Check()); }});
    SetButtonEvent(*parts.inherit, {this, [this] { Start(Inherit()); }});
    parts.warning.SetActive(false);
    ShowScreen(parts.inputScreen);
}

// Tells the screens apart by address. The argument must be a member of parts itself; a copy would
// hide both.
void TitleMigrationDialog::ShowScreen(const Part<Node>& screen) {
    parts.inputScreen.SetActive(&screen == &parts.inputScreen);
    parts.confirmScreen.SetActive(&screen == &parts.confirmScreen);
}

void TitleMigrationDialog::Warn(const Markup& text) {
    ShowScreen(parts.inputScreen);
    parts.warning->SetText(text);
    parts.warning.SetActive(true);
}

Routine TitleMigrationDialog::Check() {
    parts.warning.SetActive(false);
    entered = {parts.code->GetText(), parts.password->GetText()};
    // Too short a pair, or the one refused last, is turned down without a call. A password of 7
    // units fails here even with a full code of 24.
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
    // Uses the pair from the check, whatever the fields hold by now, so the account bound is the
    // one shown for confirmation.
    if (!co_await Enforce(Purpose::Inherit)) co_return;
    // A player who came from the menu is still logged in, and the start tap would lead back into that account.
    GlobalMemoryData::Reset();
    FadeOut(DialogAnswer::Ok);
}

Task<std::optional<std::int64_t>> TitleMigrationDialog::Enforce(Purpose purpose) {
    const api::AccountMigrationEnforceRequest request{{.platform_type = AppInfo::PlatformType(),
                                                       .platform_user_id = AppLocalSettings::UniqueIdentifier(),
                                                       .migration_code = entered.code,
                                                       .migration_pass = entered.password,
                                                       .is_verify = purpose == Purpose::Verify}};
    // Held to the end of the coroutine, through the call and the warning.
    const InputHold hold;
    const auto answer = co_await Send(request, {.handlesRefusals = true});
    if (answer) co_return answer->account.user_id;

    // A call that failed says nothing about the pair, which may be tried again.
    const bool wasRefused = answer.error().code.has_value();
    // Only an error that carries a code is a refusal. Without one the pair is not stored, and
    // Check lets it through again.
    if (wasRefused) lastRefused = entered;
    Warn(wasRefused ? MismatchText() : TitleTexts::ConnectionError());
    co_return std::nullopt;
}

} // namespace orvane
