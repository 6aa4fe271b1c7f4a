#pragma once

#include "game/screens/gacha/top/panels/LotteryExchangeGachaController.h"
#include "game/server/CommonConstant.h"

namespace orvane {

// Eleven draws that can be bought again once their pick has been made. The list can always be looked at.
class LotterySelectGachaController final : public LotteryExchangeGachaController {
public:
    LotterySelectGachaController() : LotteryExchangeGachaController(CommonConstant::GACHA_TYPE::SELECT) {}

private:
    void Fill(const Parts& parts, int price, const UserGachaContainer::State& state) override;
};

} // namespace orvane
