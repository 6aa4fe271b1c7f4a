#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Part.h"
#include "game/data/quest/MapShareData.h"
#include "game/ui/Button.h"

#include <array>
#include <optional>

namespace orvane {

// The button that shows who chooses the next stage, and unfolds the three modes to choose from.
class QuestMapAutoSelect : public Component {
public:
    // The player wants to choose.
    Signal<> Clicked;

    // Unfolds, and ends when it has folded up again. A second tap on the button keeps the mode.
    Task<MapAutoType> Choose();

    void InitAutoSelect(MapAutoType mode);
    MapAutoType GetAutoSelect() const { return currentAutoType; }
    void SetButtonsInteractable(bool value);

    void OnCreate() override;

    struct Parts {
        Part<Button> current{"CurrentButton"};
        Part<Node> idle{"Idle"};
        Part<Node> running{"Running"};
        Part<Node> options{"Options"};
        std::array<Part<Button>, 3> modes{Part<Button>{"ManualButton"}, Part<Button>{"AutoMinButton"},
                                          Part<Button>{"AutoAllButton"}}; // In the order of `MapAutoType`.
    };

private:
    Task<MapAutoType> AwaitChoice();
    void Pick(MapAutoType mode);

    Parts parts;
    MapAutoType currentAutoType = MapAutoType::Manual;
    std::optional<Pending<MapAutoType>> choice; // While it stands open.
};

} // namespace orvane
