#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/TapArea.h"

#include <vector>

namespace orvane {

class ToggleGroup;

// A switch that a tap turns over. It shows one part while on and another while off.
class Toggle : public TapArea {
public:
    // Every change, also one made by code. In a group the toggle that goes off reports before the one that goes on.
    Signal<bool> Changed;

    bool IsOn() const { return on; }
    void SetOn(bool value);
    // Neither it nor the others of its group report this change.
    void SetOnSilently(bool value);

    void SetGroup(Handle<ToggleGroup> value);

    void Read(const Attributes& attributes) override;
    void OnCreate() override;
    void OnPointerClick(const PointerInfo& pointer) override;

private:
    void Change(bool value, bool report);
    void ShowState();

    Handle<ToggleGroup> group;
    Handle<Node> onPart;
    Handle<Node> offPart;
    bool on = false;
};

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
