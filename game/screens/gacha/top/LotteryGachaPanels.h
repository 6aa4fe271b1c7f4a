#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/data/gacha/MasterGachaContainer.h"
#include "game/data/gacha/UserGachaContainer.h"
#include "game/screens/gacha/draw/LotteryDialogs.h"
#include "game/server/CommonConstant.h"
#include "game/ui/Button.h"

namespace orvane {

class LotteryBaseController;

// The draw buttons of one group of offers. Each type of offer has its own kind of panel, which finds the offers that it
// sells, shows their prices, and turns a tap into the fitting dialog.
class LotteryGachaControllerBase : public Component {
public:
    void Initialize(LotteryBaseController& top, int group);

    // No caller yet, for these three. Whether there is anything to get here.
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
    // The group's first of that type with that many draws a play. May be absent. The daily offer also shows beside the
    // standing ones, so that one is taken from any group.
    Offer FindOffer(int type, int number) const;
    static UserGachaContainer::State StateOf(const Offer& offer);
    // The button opens that dialog. Without an offer it is hidden.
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

// The standing offers: one draw, eleven, and the cheap one of the day.
class LotteryNormalGachaController final : public LotteryGachaControllerBase {
public:
    bool CanDisplay() const override { return true; }
    void OnShow() override;

private:
    void SetUp() override;
};

// One draw or eleven, for a limited term.
class LotteryLimitedGachaController final : public LotteryGachaControllerBase {
public:
    bool CanDisplay() const override;

private:
    void SetUp() override;
};

// Eleven draws at the price of the step that the player has reached.
class LotteryStepupGachaController final : public LotteryGachaControllerBase {
public:
    bool CanDisplay() const override;

private:
    void SetUp() override;
};

// What the two panels share whose eleven draws earn the pick of a character.
class LotteryExchangeGachaController : public LotteryGachaControllerBase {
public:
    bool CanDisplay() const override;

    struct Parts {
        Part<Button> draw{"ElevenButton"};
        Part<Text> price{"ElevenQuartzPriceText"};
        Part<Text> paidOnly{"ElevenQuartzText"};
        Part<Button> receive{"ReceiveButton"};
        Part<Text> balloon{"ReceiveBalloonText"};
    };

protected:
    explicit LotteryExchangeGachaController(int gachaType) : gachaType(gachaType) {}

    // The buttons are wired, and both are on.
    virtual void Fill(const Parts& parts, int price, const UserGachaContainer::State& state) = 0;

private:
    void SetUp() final;

    int gachaType;
};

// Eleven draws that can be bought again once their pick has been made. The list can always be looked at.
class LotterySelectGachaController final : public LotteryExchangeGachaController {
public:
    LotterySelectGachaController() : LotteryExchangeGachaController(CommonConstant::GACHA_TYPE::SELECT) {}

private:
    void Fill(const Parts& parts, int price, const UserGachaContainer::State& state) override;
};

// The newcomer's eleven draws, for as long as the server offers them.
class LotteryStartDashGachaController final : public LotteryExchangeGachaController {
public:
    LotteryStartDashGachaController() : LotteryExchangeGachaController(CommonConstant::GACHA_TYPE::START) {}

private:
    void Fill(const Parts& parts, int price, const UserGachaContainer::State& state) override;
};

// The first draw, which the tutorial's script makes when it hears of the tap.
class LotteryTutorialGachaController final : public LotteryGachaControllerBase {
public:
    bool CanDisplay() const override { return true; }
    void OnShow() override {}

private:
    void SetUp() override;
};

} // namespace orvane
