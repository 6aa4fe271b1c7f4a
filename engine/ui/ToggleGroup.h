#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace orvane {

class Toggle;

// Toggles of which at most one is on.
class ToggleGroup : public Component {
public:
    // Empty when all are off.
    Handle<Toggle> Selected() const;

    // Whether a tap on the toggle that is on turns it off. Code always can.
    bool AllowsNone() const { return allowsNone; }

    void Read(const Attributes& attributes) override;

private:
    friend Toggle;

    std::vector<Handle<Toggle>> members;
    bool allowsNone = false;
};

} // namespace orvane
