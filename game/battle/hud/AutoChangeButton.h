#pragma once

#include "engine/scene/Part.h"
#include "game/ui/Button.h"

namespace orvane {

// The switch between manual and automatic play: `<AutoChangeButton/>`. A press fans out the two choices, and the
// battle waits until one is taken or the switch is pressed again.
class AutoChangeButton : public Component {
public:
    // True when the choices come out, false when they go: after `Chosen`, if one was.
    Signal<bool> OpenChanged;
    // True for automatic play.
    Signal<bool> Chosen;
    // Asked before it opens.
    std::function<bool()> mayOpen = [] { return true; };

    void SetButton(bool isAuto);
    void SetInteractable(bool value);
    bool IsOpen() const { return isOpen; }
    // Takes the choices back.
    void Close();

    void OnCreate() override;

    struct Parts {
        Part<Button> current{"CurrentButton"};
        Part<Button> automatic{"AutoButton"};
        Part<Button> manual{"ManualButtonBattle"};
    };

private:
    void Open();
    void Choose(bool isAuto);
    void ShowChoices(bool shown);

    Parts parts;
    bool isOpen = false;
};

} // namespace orvane
