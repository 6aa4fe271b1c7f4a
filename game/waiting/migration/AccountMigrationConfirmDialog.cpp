/*
 * Puts the ticket on the result page of a new MigrationView. Only the close and copy buttons are
 * connected, since the entry page with the others stays hidden.
 */
#include "game/waiting/migration/AccountMigrationConfirmDialog.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/ui/Clipboard.h"

namespace orvane {

void AccountMigrationConfirmDialog::Initialize() {
    SetText(Localization::GetText(Labels::KEY_SUCCESSION_01));
    SetVisibleButtonClose(false);

    const std::string userId = std::to_string(GlobalMemoryData::Player().userId);
    MigrationView& view = Front().Add<MigrationView>();
    view.ShowResultPage(userId, ticket);
    SetAnswerButton(*view.parts.close, DialogAnswer::Closed);
    // The id is captured by value because the local ends with Initialize; the ticket is read from
    // the dialog at the click.
    SetButtonEvent(*view.parts.copy,
                   {this, [this, userId] { Clipboard::SetText(userId + ticket.code + ticket.password); }});
}

} // namespace orvane
