#pragma once

#include "game/battle/hud/AutoChangeButton.h"
#include "game/battle/hud/CommonBattleLimitTime.h"
#include "game/battle/hud/Gauges.h"
#include "game/battle/hud/MapStatusView.h"
#include "game/battle/hud/SupportInfo.h"
#include "game/battle/rules/BattleTypes.h"

namespace orvane {

class BattleContainer;

// All that lies round the edge of a battle: the clock, the gauges, the support panel, the items and the buttons. It
// reads what it shows from the rules in each frame, and passes the player's taps on to them. What pausing and automatic
// play mean differs from battle to battle, so those two it only reports.
class BattleHud : public Component {
public:
    // Builds it under its node, the battle's canvas. The battle has its units by then.
    explicit BattleHud(BattleContainer& battle) : battle(battle) {}

    Signal<> PausePressed;
    AutoChangeButton& AutoChange() const { return *upper.autoChange; }
    SupportInfo& Support() const { return *lower.support; }
    MapStatusView& Items() const { return *items; }
    Button& RoomSettings() const { return *upper.roomSettings; }
    Node& HpPanel() const { return *lower.hpPanel; }
    Node& GearSign() const { return *lower.gearSign; }
    Node& GaugeNode() const { return *lowerRoot; }

    // It is out of sight until the first of these, which ends when all has arrived.
    Task<> SlideIn();
    void SlideOut();
    // The guardian, the pause button, the auto switch and the items together.
    void DoActionButtonEnableState(bool isShow);
    // The player may act, and no Clock Break is on.
    bool TakesInput() const;

    void OnCreate() override;
    void OnUpdate() override;

    struct UpperParts {
        Part<CommonBattleLimitTime> clock{"LimitTime"};
        Part<Button> bulletTime{"LimitTime"};
        Part<Image> glow{"BaseEffect"};
        Part<Node> full{"gaugeFull"};
        Part<Node> blink{"gaugeBlink"};
        Part<Node> ignition{"BulletTimeIgnitionBlink"};
        Part<Button> guardian{"Guardian/GuardianIcon"};
        Part<Node> info{"Info"};
        Part<AutoChangeButton> autoChange{"AutoBtn"};
        Part<Button> pause{"PauseBtn"};
        Part<Button> roomSettings{"MultiSettingButton"};
    };
    struct LowerParts {
        Part<StatusGauge> party{"Gauge"};
        Part<Node> hpPanel{"Gauge/Hp/GuagePanel"};
        Part<Node> gearSign{"ChronoGear/modeeffect"};
        Part<StatusGauge> defenders{"PvPGauge"};
        Part<SupportInfo> support{"Support"};
    };

private:
    Node& ClockNode() const { return upper.clock.GetNode(); }
    void ShowParties();
    void ConnectButtons();
    void ConnectSupport();
    void MakeWayFor(ClockBreakStatus phase);
    void ShowClock();
    void ShowGlow(GearMode mode);

    BattleContainer& battle;
    Handle<Node> upperRoot;
    Handle<Node> lowerRoot;
    UpperParts upper;
    LowerParts lower;
    Handle<MapStatusView> items;
    bool isIn = false;
};

} // namespace orvane
