/*
 * Fills the panel of three draw buttons: the daily draw, one draw and eleven draws. SetUp binds
 * the parts, looks up an Offer for each button, shows its prices and hands button, offer and the
 * dialog to open to Sell. Each button stands on its own offer, so the three blocks share nothing
 * but the bound parts.
 */
#include "game/screens/gacha/top/panels/LotteryNormalGachaController.h"

#include "engine/ui/Text.h"
#include "game/media/assets/Archives.h"
#include "game/screens/gacha/top/LotteryBaseController.h"
#include "game/server/CommonConstant.h"
#include "game/ui/Button.h"

namespace orvane {

namespace {

using CommonConstant::GACHA_TYPE;

struct NormalParts {
    Part<Button> one{"OneButton"};
    Part<Text> oneQuartz{"OneQuartzPriceText"};
    Part<Text> oneTickets{"OneTicketText"};
    Part<Button> eleven{"ElevenButton"};
    Part<Text> elevenQuartz{"ElevenQuartzPriceText"};
    Part<Node> elevenTicketArea{"ElevenTicketArea"};
    Part<Text> elevenTickets{"ElevenTicketText"};
    Part<Text> balloon{"ElevenBalloonText"};
    Part<Button> daily{"DailyButton"};
    Part<Text> dailyQuartz{"DailyPriceText"};
};

const auto lotteryNormalGachaCheck = PartsCheck::Of<NormalParts>(Archives::lottery, "LotteryBasePanel", "NormalButton");

// A price of 5 reads "×5". Quartz and tickets share this form.
void ShowPrice(const Part<Text>& text, int price) {
    text->SetText(fmt::format("×{}", price));
}

} // namespace

void LotteryNormalGachaController::OnShow() {
    Top().SetTicketOff(false);
}

void LotteryNormalGachaController::SetUp() {
    const auto parts = BindParts<NormalParts>(GetNode());

    const Offer daily = FindOffer(GACHA_TYPE::DAILY, single);
    ShowPrice(parts.dailyQuartz, QuartzPrice(daily));
    Sell(*parts.daily, daily, &LotteryDialogs::OpenQuartzPayment);
    // DailyGachaFlag decides whether the button can be pressed; whether it is seen at all depends
    // on the offer, two lines of code that can differ.
    parts.daily->SetInteractable(UserGachaContainer::DailyGachaFlag(StateOf(daily)));
    parts.daily.SetActive(bool(daily));

    const Offer one = FindOffer(GACHA_TYPE::NORMAL, single);
    ShowPrice(parts.oneQuartz, QuartzPrice(one));
    ShowPrice(parts.oneTickets, TicketPrice(one));
    Sell(*parts.one, one, &LotteryDialogs::OpenPayment);

    const Offer many = FindOffer(GACHA_TYPE::NORMAL, eleven);
    // While the bonus is due both prices read "×0" and the balloon turns red. The ticket area
    // below goes by the real ticket price, so it stays visible with its "×0".
    const bool isFree = IsBonusDue(many);
    ShowPrice(parts.elevenQuartz, isFree ? 0 : QuartzPrice(many));
    ShowPrice(parts.elevenTickets, isFree ? 0 : TicketPrice(many));
    parts.elevenTicketArea.SetActive(TicketPrice(many) > 0);
    parts.balloon->SetText(BonusBalloon(many));
    parts.balloon->SetColor(isFree ? Color{1, 0, 0} : Color{0, 0, 0});
    Sell(*parts.eleven, many, &LotteryDialogs::OpenBonusOrPayment);
}

} // namespace orvane
