#pragma once

#include "engine/scene/Component.h"
#include "game/data/gacha/MasterGachaContainer.h"
#include "game/data/gacha/UserGachaContainer.h"
#include "game/screens/gacha/draw/LotteryDialogs.h"

namespace orvane {

class Button;
class LotteryBaseController;

// The draw buttons of one group of offers. Each type of offer has its own kind of panel, which finds the offers that it
// sells, shows their prices, and turns a tap into the fitting dialog.
class LotteryGachaControllerBase : public Component {
public:
    void Initialize(LotteryBaseController& top, int group);

    // Whether there is anything to get here.
    virtual bool CanDisplay() const = 0;
    // Hides the ticket counters, unless tickets count here.
    virtual void OnShow();
    virtual void OnHide() {}

protected:
    using Offer = MasterGachaContainer::Offer;
    static constexpr int single = 1;
    static constexpr int eleven = 11;

    virtual void SetUp() = 0;

    LotteryBaseController& Top() const;
    // The first of that type with that many draws a play: in the panel's own group, else in any. May be absent.
    Offer FindOffer(int type, int number) const;
    static UserGachaContainer::State StateOf(const Offer& offer);
    // The button opens that dialog. It is off for an absent offer.
    void Sell(Button& button, const Offer& offer, void (LotteryDialogs::*open)() const);

    // Both are 0 for an absent offer.
    static int QuartzPrice(const Offer& offer);
    static int TicketPrice(const Offer& offer);
    static bool IsBonusDue(const Offer& offer) { return UserGachaContainer::BonusGachaFlag(StateOf(offer)); }
    static std::string BonusBalloon(const Offer& offer);

private:
    Handle<LotteryBaseController> lotteryBase;
    int gachaGroup = 0;
};

} // namespace orvane
