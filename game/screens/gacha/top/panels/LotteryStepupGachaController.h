#pragma once

#include "game/screens/gacha/top/panels/LotteryGachaControllerBase.h"

namespace orvane {

// Eleven draws at the price of the step that the player has reached.
class LotteryStepupGachaController final : public LotteryGachaControllerBase {
public:
    bool CanDisplay() const override;

private:
    void SetUp() override;
};

} // namespace orvane
