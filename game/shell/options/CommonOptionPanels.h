#pragma once

// The four panels of the option dialog. Each shows its options when it is added to its part, and `Save` writes what it
// shows into the options in memory. A switch is the group "Buttons": its first button is off (0), its second on (1).

#include "engine/scene/Part.h"
#include "game/ui/button/ChangeButtonGroup.h"

#include <array>

namespace orvane {

// Three sliders, which change the sound at once.
class CommonOptionVolume final : public Component {
public:
    void OnCreate() override;
    void Save();
};

// Whether battles play their cut-ins.
class CommonOptionCutIn final : public Component {
public:
    void OnCreate() override;
    void Save();

private:
    Part<ChangeButtonGroup> buttons;
};

// Whether the home screen tells of requests for yells. It asks before switching that off.
class CommonOptionMulti final : public Component {
public:
    void OnCreate() override;
    void Save();

private:
    void OnSwitched();
    Routine ConfirmOff();

    Part<ChangeButtonGroup> buttons;
};

// Which notifications the device shows.
class CommonOptionPush final : public Component {
public:
    void OnCreate() override;
    void Save();

private:
    std::array<Part<ChangeButtonGroup>, 4> switches;
};

} // namespace orvane
