#pragma once

#include "game/screens/gacha/top/panels/LotteryGachaControllerBase.h"

namespace orvane {

// One draw or eleven, for a limited term.
class LotteryLimitedGachaController final : public LotteryGachaControllerBase {
public:
    bool CanDisplay() const override;

private:
    void SetUp() override;
};

} // namespace orvane
