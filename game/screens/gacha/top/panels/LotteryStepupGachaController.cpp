/*
 * Sells eleven draws at a price that follows the player's step, and hides the panel when no state
 * is found.
 */
#include "game/screens/gacha/top/panels/LotteryStepupGachaController.h"

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"
#include "game/ui/Button.h"

namespace orvane {

namespace {

using CommonConstant::GACHA_TYPE;

struct StepupParts {
    Part<Button> draw{"StepUpButton"};
    Part<Text> price{"QuartzPriceText"};
};

const auto lotteryStepupGachaCheck = PartsCheck::Of<StepupParts>(Archives::lottery, "LotteryBasePanel", "StepUpButton");

} // namespace

bool LotteryStepupGachaController::CanDisplay() const {
    const Offer offer = FindOffer(GACHA_TYPE::STEP, eleven);
    // The test of the state below guards the offer too, so StateOf has to give none for an empty
    // offer.
    const UserGachaContainer::State state = StateOf(offer);
    return state && state->step_loop_count < offer->step_max_number;
}

void LotteryStepupGachaController::SetUp() {
    const auto parts = BindParts<StepupParts>(GetNode());
    const Offer offer = FindOffer(GACHA_TYPE::STEP, eleven);
    // Sell is handed an empty offer as well; just the price needs a real one.
    Sell(*parts.draw, offer, &LotteryDialogs::OpenQuartzPayment);
    if (!offer) return;

    // Past the last step there is no price.
    parts.price->SetText(std::to_string(QuartzPrice(offer)));
    // A price of 0 locks the button.
    parts.draw->SetInteractable(QuartzPrice(offer) > 0);
}

} // namespace orvane
