#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// Asks whether to attack, and shows the challenge points before and after. It answers `Yes` or `No`.
class PvpTopMatchingConfirmDialog : public CommonDialogBase {
public:
    static PvpTopMatchingConfirmDialog& Open(int points);

private:
    void SetContent(int points);
};

} // namespace orvane
