/*
 * Shared ground of the draw panels: finding offers, reading their prices and state, and wiring
 * buttons to dialogs. Initialize stores owner and group before it calls the subclass's SetUp,
 * which relies on both. Absent offers are carried as null and give price 0 and a button that is
 * off.
 */
#include "game/screens/gacha/top/panels/LotteryGachaControllerBase.h"

#include "game/screens/gacha/top/LotteryBaseController.h"
#include "game/ui/Button.h"

namespace orvane {

namespace {

constexpr int playsForBonus = 5;

} // namespace

void LotteryGachaControllerBase::Initialize(LotteryBaseController& top, int group) {
    lotteryBase = top;
    gachaGroup = group;
    SetUp();
}

void LotteryGachaControllerBase::OnShow() {
    Top().SetTicketOff(true);
}

LotteryBaseController& LotteryGachaControllerBase::Top() const {
    return *lotteryBase;
}

MasterGachaContainer::Offer LotteryGachaControllerBase::FindOffer(int type, int number) const {
    const Offer own = MasterGachaContainer::GetGachaAll().First([&](const api::MasterGacha& gacha) {
        return gacha.gacha_group == gachaGroup && gacha.gacha_type == type && gacha.number == number;
    });
    // The wider search applies to any type, so the offer returned may belong to another group than
    // the panel's.
    return own ? own : MasterGachaContainer::GetGachaGachaTypeAndNumber(type, number);
}

UserGachaContainer::State LotteryGachaControllerBase::StateOf(const Offer& offer) {
    return offer ? UserGachaContainer::GetGacha(offer->gacha_id) : nullptr;
}

// Leaves an absent offer's button visible but off. The callback keeps its own dialogs object, made
// with the offer passed here.
void LotteryGachaControllerBase::Sell(Button& button, const Offer& offer, void (LotteryDialogs::*open)() const) {
    button.SetInteractable(bool(offer));
    button.SetOnClickEvent(this,
                           [dialogs = LotteryDialogs(Top().SceneController(), offer), open] { (dialogs.*open)(); });
}

int LotteryGachaControllerBase::QuartzPrice(const Offer& offer) {
    return offer ? MasterGachaContainer::QuartzPrice(*offer) : 0;
}

int LotteryGachaControllerBase::TicketPrice(const Offer& offer) {
    return offer ? MasterGachaContainer::TicketPrice(*offer) : 0;
}

std::string LotteryGachaControllerBase::BonusBalloon(const Offer& offer) {
    if (IsBonusDue(offer)) return "1回無料！";
    const UserGachaContainer::State state = StateOf(offer);
    // A bonus_count of 1 gives 5 - 1 = 4 plays to go; no state counts as 0.
    return fmt::format("あと{}回で1回無料！", playsForBonus - (state ? std::int64_t{state->bonus_count} : 0));
}

} // namespace orvane
