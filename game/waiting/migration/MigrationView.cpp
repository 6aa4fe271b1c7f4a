/*
 * Switches between the entry and result pages and requests the ticket that leads from one to the
 * other. Issue reads the password field, sends it and returns the ticket, but does not change the
 * page: the caller does that with ShowResultPage or by opening another dialog. Each caller also
 * connects the buttons itself.
 */
#include "game/waiting/migration/MigrationView.h"

#include "game/data/settings/ConnectConfig.h"
#include "game/data/settings/OperatorSettings.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/PathConstant.h"
#include "game/server/Send.h"
#include "game/server/requests/AccountRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/CommonDialogWebView.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace {
using Content = PathConstant::Common::Dialog::Migration;
// Names the template that the dialogs open, so the node names in Parts have to agree with it.
const auto migrationViewCheck = PartsCheck::Of<MigrationView::Parts>(Content::Path, Content::AssetDialog);
} // namespace

void MigrationView::OpenHelp() {
    const std::string url = ConnectConfig::AssetAddress(OperatorSettings::Get().migrationHelpUrl);
    CommonDialogWebView::Create(url, Localization::GetText(Labels::KEY_SUPPORT_08)).Show();
}

void MigrationView::ShowEntryPage(std::string_view userId) {
    // Resets the whole page, so that no password or error from earlier use is left on it.
    parts.entryPage.SetActive(true);
    parts.resultPage.SetActive(false);
    parts.userId->SetText(userId);
    parts.code->SetText("");
    parts.password->SetText("");
    parts.error.SetActive(false);
}

void MigrationView::ShowResultPage(std::string_view userId, const MigrationTicket& ticket) {
    parts.entryPage.SetActive(false);
    parts.resultPage.SetActive(true);
    parts.resultUserId->SetText(userId);
    parts.resultCode->SetText(ticket.code);
    // Comes from the ticket, not from the input field, whose text may have changed since it was
    // sent.
    parts.resultPassword->SetText(ticket.password);
}

Task<std::optional<MigrationTicket>> MigrationView::Issue() {
    // The field stays editable meanwhile, and the player must be shown the password that was sent.
    const std::string password = parts.password->GetText();
    parts.error.SetActive(false);

    // Lives until the coroutine ends, so it spans the request and is released on success and
    // refusal alike.
    const InputHold hold;
    const api::AccountMigrationIssueRequest request{{.migration_pass = password}};
    // Refusals are handled here: an empty answer falls through to the error text below.
    const auto answer = co_await ShowWaitingFor(Send(request, {.handlesRefusals = true}));
    // The server supplies only the code; the password is the copy taken before sending.
    if (answer) co_return MigrationTicket{answer->migration_code, password};
    parts.error.SetActive(true);
    co_return std::nullopt;
}

} // namespace orvane
