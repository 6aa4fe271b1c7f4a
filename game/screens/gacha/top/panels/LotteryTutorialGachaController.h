#pragma once

#include "game/screens/gacha/top/panels/LotteryGachaControllerBase.h"

namespace orvane {

// The first draw, which the tutorial's script makes when it hears of the tap.
class LotteryTutorialGachaController final : public LotteryGachaControllerBase {
public:
    bool CanDisplay() const override { return true; }
    void OnShow() override {}

private:
    void SetUp() override;
};

} // namespace orvane
