#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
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

} // namespace orvane
