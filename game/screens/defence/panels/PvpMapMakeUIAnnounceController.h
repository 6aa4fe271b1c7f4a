#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/ui/Button.h"

namespace orvane {

// The plate with the map's name, its total power and what is used of its limits. Its button leads to the dialogs for
// name and comment.
class PvpMapMakeUIAnnounceController : public Component {
public:
    // The player has confirmed name and comment, changed or not.
    Signal<> Edited;

    void Show();
    void Hide() { parts.block.SetActive(false); }
    void UpdateUI();

    void OnCreate() override;

    struct Parts {
        Part<Node> block{"MapAnnounce"};
        Part<Text> name{"MapNameText"};
        Part<Text> totalPower{"TotalPowerText"};
        Part<Text> parties{"NumPartyText"};
        Part<Text> bonusPower{"BonusPowerText"};
        Part<Button> edit{"CustomButton"};
    };

private:
    Routine Edit();

    Parts parts;
};

} // namespace orvane
