/*
 * Loads the dialog's archive, opens the dialog on the entry page, and replaces it with the confirm
 * dialog once a ticket has been issued. MigrationView sends the password and shows errors; this
 * class connects the buttons and decides which dialog is open.
 */
#include "game/waiting/migration/AccountMigrationDialog.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/PathConstant.h"
#include "game/waiting/migration/AccountMigrationConfirmDialog.h"

namespace orvane {

namespace {
using Content = PathConstant::Common::Dialog::Migration;
} // namespace

Task<> AccountMigrationDialog::LoadAndOpenMigrationDialog() {
    // Covers the loading and ends with this coroutine. The dialog's own `opening` indicator exists
    // from its construction, so the two overlap and the display does not break between them.
    const WaitingIndicator untilOpened;
    // The confirm dialog is opened later from the same archive, so the result is passed to Keep
    // and not left to end with this coroutine.
    AppAssetManager::Keep(co_await AppAssetManager::Load(Content::Path));
    OpenDialog<AccountMigrationDialog>(Content::AssetDialog, DialogSizeType::LARGE);
}

void AccountMigrationDialog::Initialize() {
    SetText(Localization::GetText(Labels::KEY_SUCCESSION_01));
    SetVisibleButtonClose(false);

    view = Front().Add<MigrationView>();
    view->ShowEntryPage(std::to_string(GlobalMemoryData::Player().userId));
    SetButtonEvent(*view->parts.set, {this, [this] { Start(SetPassword()); }});
    SetButtonEvent(*view->parts.explanation, {this, &MigrationView::OpenHelp});
    SetAnswerButton(*view->parts.cancel, DialogAnswer::Closed);
}

void AccountMigrationDialog::OnFadeInFinish() {
    CommonDialogBase::OnFadeInFinish();
    opening.reset();
}

Routine AccountMigrationDialog::SetPassword() {
    const std::optional<MigrationTicket> ticket = co_await view->Issue();
    // After a refusal the dialog stays open with the error text that Issue has shown, and the
    // player can try again.
    if (!ticket) co_return;
    Remove();
    OpenDialog<AccountMigrationConfirmDialog>(Content::AssetDialog, DialogSizeType::LARGE, *ticket);
}

} // namespace orvane
