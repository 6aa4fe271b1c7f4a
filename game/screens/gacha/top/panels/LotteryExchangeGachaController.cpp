/*
 * Sets up a panel whose draws earn a pick, and leaves texts and button states to the subclass's
 * Fill.
 */
#include "game/screens/gacha/top/panels/LotteryExchangeGachaController.h"

#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"

namespace orvane {

namespace {

const auto lotteryExchangeGachaCheck =
    PartsCheck::Of<LotteryExchangeGachaController::Parts>(Archives::lottery, "LotteryBasePanel", "SelectButton");

} // namespace

bool LotteryExchangeGachaController::CanDisplay() const {
    // With no offer the state is null, and both flags are asked with that.
    const UserGachaContainer::State state = StateOf(FindOffer(gachaType, eleven));
    return UserGachaContainer::SelectGachaFlag(state) || UserGachaContainer::SelectFlag(state);
}

void LotteryExchangeGachaController::SetUp() {
    const auto parts = BindParts<Parts>(GetNode());
    const Offer offer = FindOffer(gachaType, eleven);
    Sell(*parts.draw, offer, &LotteryDialogs::OpenQuartzPayment);
    Sell(*parts.receive, offer, &LotteryDialogs::OpenCharacterSelectDialog);
    // The buttons are already off by now, through Sell; Fill may count on an offer.
    if (!offer) return;

    // Follows the Sell calls, which would otherwise switch back on what Fill turns off.
    Fill(parts, QuartzPrice(offer), StateOf(offer));
    if (MasterGachaContainer::ExistsPaymentType(*offer, CommonConstant::GACHA_PAYMENT_TYPE::FREE))
        parts.paidOnly->SetText("");
}

} // namespace orvane
