#pragma once

#include "game/ui/dialog/CommonDialogs.h"

namespace orvane {

// Deletes the downloaded archives. The account and the settings stay.
class TitleCacheClearDialog final : public StandardDialogBase {
public:
    // Without asking first.
    void ExecuteCacheClear() { Start(ClearProc()); }

private:
    void SetContent() override;
    Routine ConfirmAndClear();
    Routine ClearProc();
};

} // namespace orvane
