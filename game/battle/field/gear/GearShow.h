#pragma once

#include "game/battle/field/FieldShow.h"
#include "game/battle/rules/BattleTypes.h"

namespace orvane {

class GearDial;
class UnitBase;

// The gear as the HUD shows it: flicks go to the rules, a change of mode sweeps over the screen and into the dial, and
// sparks mark the tip of the gauge round the clock.
class GearShow : public FieldShow {
public:
    using FieldShow::FieldShow;

    void OnCreate() override;
    void Follow() override;

private:
    void OnFlick(Vec2 way);
    void ShowChange(GearMode from, GearMode to);
    void SendSparks(const UnitBase& hero);

    Handle<GearDial> dial;
    Handle<Node> clock;
    Handle<Node> tip; // A point on the clock, where the gauge ends.
    Handle<Node> tipSparks;
    std::string_view tipSparksName;
    Handle<Node> readyCall;
    bool wasReady = false;
    Handle<Node> changeBackground;
    Handle<Node> changeSign;
};

} // namespace orvane
