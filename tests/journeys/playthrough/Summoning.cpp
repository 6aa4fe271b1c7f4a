/*
 * Spends Quartz in the lottery and the shop by touches, from home and back. SummonWhatOneCanPay
 * takes the start group first if it is there, then draws from the limited group while the reserve
 * stays whole. Quartz reads the client's own header, so the loop depends on that being brought up
 * to date after a draw.
 */
#include "tests/journeys/playthrough/Summoning.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/ui/layers/LayerController.h"
#include "tests/journeys/playthrough/Ways.h"
#include "tests/support/Gacha.h"
#include "tests/support/Lists.h"

namespace orvane::test {

namespace {

constexpr int reserve = 5; // For a continue when it matters.

int Quartz() {
    const api::HeaderUi& header = GlobalMemoryData::Player().header;
    return header.quartz_free + header.quartz_charge;
}

void Summon(std::string_view button) {
    Tap(button);
    TapLabel("召喚する！");
    HurryToResult();
    Tap("LotteryBackButton");
    ArriveAt("LotteryScene");
    RunUntil(ScreenIsUncovered());
}

} // namespace

int SummonWhatOneCanPay() {
    // With 34 Quartz the trip is not made; with 35 it is.
    if (Quartz() < 30 + reserve) return 0;
    GoTo("LotteryScene", "LotteryButton");
    RunUntil(ScreenIsUncovered());
    int came = 0;
    if (Shown("Content/6")) {
        ChooseGroup(GachaGroup::Start);
        if (IsOffered("ElevenButton")) Summon("ElevenButton"); // Else only the pick is left.
        // The group is chosen again because the draw above left the lottery and came back.
        ChooseGroup(GachaGroup::Start);
        Tap("ReceiveButton");
        Tap("Card1051");
        Tap("Front/SelectButton");
        Tap("YesButton");
        HurryToResult();
        Tap("LotteryBackButton");
        ArriveAt("LotteryScene");
        came += 12;
    }
    // At a price of 50, 105 Quartz pay for two draws and leave the reserve of 5.
    for (; Quartz() >= 50 + reserve; came += 11) {
        ChooseGroup(GachaGroup::Limited);
        Summon("MultiGachaButton");
    }
    GoHome();
    return came;
}

void BuyRoomForWeapons() {
    GoTo("ShopScene", "ShopButton");
    Tap("BtnWeaponExpand");
    Tap("OKButton");
    RunUntil(Reads("武器所持枠拡張完了"));
    // Each look presses an OK button if one is offered; the wait ends at a look that finds none,
    // no dialog, and a player who may act.
    RunUntil({"the purchase is over",
              [] { return !PressIfOffered("OKButton") && LayerController::DialogCount() == 0 && PlayerMayAct(); }});
    GoHome();
}

} // namespace orvane::test
