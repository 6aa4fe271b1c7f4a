/*
 * Shows the price as a bare number and locks the draw button while SelectFlag reports a pick still
 * to be made.
 */
#include "game/screens/gacha/top/panels/LotterySelectGachaController.h"

namespace orvane {

void LotterySelectGachaController::Fill(const Parts& parts, int price, const UserGachaContainer::State& state) {
    const bool mayPick = UserGachaContainer::SelectFlag(state);
    parts.price->SetText(std::to_string(price));
    parts.balloon->SetText(mayPick ? "交換可能" : "11連ガチャでボーナス！");
    parts.draw->SetInteractable(!mayPick);
}

} // namespace orvane
