#pragma once

#include "game/screens/gacha/top/panels/LotteryExchangeGachaController.h"
#include "game/server/CommonConstant.h"

namespace orvane {

// The newcomer's eleven draws, for as long as the server offers them.
class LotteryStartDashGachaController final : public LotteryExchangeGachaController {
public:
    LotteryStartDashGachaController() : LotteryExchangeGachaController(CommonConstant::GACHA_TYPE::START) {}

private:
    void Fill(const Parts& parts, int price, const UserGachaContainer::State& state) override;
};

} // namespace orvane
