#pragma once

#include "game/ui/dialog/CommonDialogs.h"

namespace orvane {

// Lists what the duplicates of the last draw turned into, each kind once with its sum.
class LotteryResultGetItemDetail final : public StandardDialogBase {
private:
    void SetContent() override;
};

} // namespace orvane
