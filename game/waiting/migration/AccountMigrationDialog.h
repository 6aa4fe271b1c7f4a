#pragma once

#include "game/ui/dialog/CommonDialogBase.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

class MigrationView;

// The issuing side of the data hand-over, over any screen: it takes the password, and makes way for
// `AccountMigrationConfirmDialog`. No menu opens it yet.
class AccountMigrationDialog final : public CommonDialogBase {
public:
    // Shows the waiting indicator until the dialog has appeared.
    static Task<> LoadAndOpenMigrationDialog();

private:
    void Initialize() override;
    void OnFadeInFinish() override;
    Routine SetPassword();

    Handle<MigrationView> view;
    std::optional<WaitingIndicator> opening{std::in_place};
};

} // namespace orvane
