#pragma once

#include "game/ui/dialog/CommonDialogs.h"

namespace orvane {

// Offers the free draw that a row of paid ones has earned.
class LotteryBonusDialog final : public CommonDialogYesNo {
private:
    void Initialize() override;
};

} // namespace orvane
