#pragma once

#include "game/waiting/device/Input.h"

namespace orvane {

// The kernel's view of keyboard and mouse. The buttons are "Submit" (Enter), "Cancel" (Escape), "Pointer" (any touch)
// and each character key by its lower-case character.
class InputEngineHandle final : public kernel::InputHandle {
public:
    // The arrow keys, whatever the name.
    Vec2 GetAxis(std::string_view name) const override;
    // Both tell whether the button went down in this frame.
    bool GetPush(std::string_view name) const override;
    float GetValue(std::string_view name) const override { return GetPush(name) ? 1 : 0; }
    Vec2 Position() const override; // In pixels of the screen.
    std::vector<std::string> ButtonNames() const override { return {}; }
};

namespace InputEngine {

class Driver {
public:
    Shared<kernel::InputHandle> Create() const { return MakeShared<InputEngineHandle>(); }
};

} // namespace InputEngine

} // namespace orvane
