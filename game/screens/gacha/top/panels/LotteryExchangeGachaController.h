#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/screens/gacha/top/panels/LotteryGachaControllerBase.h"
#include "game/ui/Button.h"

namespace orvane {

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

} // namespace orvane
