#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/battle/field/FieldShow.h"
#include "game/battle/rules/BattleTypes.h"

namespace orvane {

// The gear's dial in the HUD, on the template "ChronoGear": the sign of the present mode, and round it the three guides
// that show which way to flick. A tap on a guide is as good as that flick.
class GearDial : public Component {
public:
    struct Parts {
        Part<Image> mode{"modeeffect"};
        Part<Node> guide{"GearGuide"};
        Part<Node> ability{"GearAbillity"};
        Part<Text> abilityName{"GearAbillityName"};
    };

    // With the way of the finger.
    Signal<Vec2> Flicked;

    // In Bullet Time the guides fade, because the mode cannot be changed then.
    void ShowMode(GearMode mode);
    // A ring on that mode's guide.
    void MarkChange(GearMode mode);
    void SetGearAbilityName(std::string_view name);
    void FadeInAnimation();
    void FadeOutAnimation();

    Node& ModeSign() const { return parts.mode.GetNode(); }

    void OnCreate() override;

private:
    Parts parts;
    bool areGuidesFaded = false;
};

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
