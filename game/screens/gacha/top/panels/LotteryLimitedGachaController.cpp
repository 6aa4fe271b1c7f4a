/*
 * Shows the single and the eleven draws of a limited offer with their prices, term and bonus
 * balloon. SetUp looks up each offer, writes its texts and hands it to Sell, which ties the button
 * to a dialog.
 */
#include "game/screens/gacha/top/panels/LotteryLimitedGachaController.h"

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"
#include "game/ui/Button.h"

namespace orvane {

namespace {

using CommonConstant::GACHA_TYPE;

struct LimitedParts {
    Part<Button> one{"GachaButton"};
    Part<Text> oneQuartz{"QuartzPrice"};
    Part<Text> oneTickets{"TicketPrice"};
    Part<Button> eleven{"MultiGachaButton"};
    Part<Text> elevenQuartz{"MultiQuartzPrice"};
    Part<Node> elevenTicketArea{"MultiTicketArea"};
    Part<Text> elevenTickets{"MultiTicketPrice"};
    Part<Text> balloon{"MultiBalloonText"};
    Part<Text> term{"TermText"};
};

const auto lotteryLimitedGachaCheck =
    PartsCheck::Of<LimitedParts>(Archives::lottery, "LotteryBasePanel", "LimitedButton");

} // namespace

// Needs both offers, yet checks the term of the single one only.
bool LotteryLimitedGachaController::CanDisplay() const {
    const Offer one = FindOffer(GACHA_TYPE::LIMITED, single);
    return one && FindOffer(GACHA_TYPE::LIMITED, eleven) && MasterGachaContainer::InTerm(*one);
}

void LotteryLimitedGachaController::SetUp() {
    const auto parts = BindParts<LimitedParts>(GetNode());

    const Offer one = FindOffer(GACHA_TYPE::LIMITED, single);
    parts.oneQuartz->SetText(std::to_string(QuartzPrice(one)));
    parts.oneTickets->SetText(std::to_string(TicketPrice(one)));
    // An absent offer empties the text, since TermToString needs an offer to dereference.
    parts.term->SetText(one ? MasterGachaContainer::TermToString(*one) : "");
    Sell(*parts.one, one, &LotteryDialogs::OpenPayment);

    const Offer many = FindOffer(GACHA_TYPE::LIMITED, eleven);
    // A due bonus sets both displayed prices to 0, while the offer passed to Sell is unchanged.
    const bool isFree = IsBonusDue(many);
    parts.elevenQuartz->SetText(std::to_string(isFree ? 0 : QuartzPrice(many)));
    parts.elevenTickets->SetText(std::to_string(isFree ? 0 : TicketPrice(many)));
    // Uses the real price, so that an offer costing 10 tickets keeps its ticket area, showing 0,
    // when the play is free.
    parts.elevenTicketArea.SetActive(TicketPrice(many) > 0);
    parts.balloon->SetText(BonusBalloon(many));
    Sell(*parts.eleven, many, &LotteryDialogs::OpenBonusOrPayment);
}

} // namespace orvane
