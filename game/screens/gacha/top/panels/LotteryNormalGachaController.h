#pragma once

#include "game/screens/gacha/top/panels/LotteryGachaControllerBase.h"

namespace orvane {

// The standing offers: one draw, eleven, and the cheap one of the day.
class LotteryNormalGachaController final : public LotteryGachaControllerBase {
public:
    bool CanDisplay() const override { return true; }
    void OnShow() override;

private:
    void SetUp() override;
};

} // namespace orvane
