#pragma once

#include "game/ui/dialog/CommonDialogs.h"

namespace orvane {

// Leads to the news, the official site, the inquiry form and the terms of use, and stays open beneath them.
class TitleSupportDialog final : public StandardDialogBase {
private:
    void SetContent() override;
};

} // namespace orvane
