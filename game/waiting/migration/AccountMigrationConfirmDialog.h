#pragma once

#include "game/ui/dialog/CommonDialogBase.h"
#include "game/waiting/migration/MigrationView.h"

namespace orvane {

// Shows the hand-over id that `AccountMigrationDialog` was given, and copies it with the password.
class AccountMigrationConfirmDialog final : public CommonDialogBase {
public:
    explicit AccountMigrationConfirmDialog(MigrationTicket ticket) : ticket(std::move(ticket)) {}

private:
    void Initialize() override;

    MigrationTicket ticket;
};

} // namespace orvane
