/*
 * Fills the exchange panel from the price and the player's state, and logs both flags.
 */
#include "game/screens/gacha/top/panels/LotteryStartDashGachaController.h"

#include "engine/base/Log.h"

namespace orvane {

void LotteryStartDashGachaController::Fill(const Parts& parts, int price, const UserGachaContainer::State& state) {
    // Read once, so that the log, the balloon and the receive button agree within one fill.
    const bool mayPick = UserGachaContainer::SelectFlag(state);
    Log::Debug("SelectFlag={}", mayPick ? "True" : "False");
    Log::Debug("BonusGachaFlag={}", UserGachaContainer::BonusGachaFlag(state) ? "True" : "False");
    parts.price->SetText(fmt::format("×{}", price));
    parts.balloon->SetText(mayPick ? "交換可能" : "11連でボーナス！");
    parts.receive->SetInteractable(mayPick);
    parts.draw->SetInteractable(state && state->select_gacha_flag != 0);
}

} // namespace orvane
