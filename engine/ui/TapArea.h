#pragma once

#include "engine/base/Signal.h"
#include "engine/draw/Drawable.h"
#include "engine/ui/PointerEvents.h"

namespace orvane {

// The bare button: it reports presses on its rectangle and on whatever is drawn below its node. It has no look and
// knows no lock. Disabled, it lets touches through; not interactable, it swallows them.
// A subclass that overrides a hook calls this class's too.
class TapArea : public Drawable, public PressReceiver {
public:
    Signal<> Pressed;
    Signal<> Released;
    Signal<> Clicked;

    bool IsInteractable() const { return interactable; }
    virtual void SetInteractable(bool value) { interactable = value; }
    bool IsPressed() const { return pressed; }

    void Read(const Attributes& attributes) override;
    void OnDisable() override;

    void OnPointerDown(const PointerInfo& pointer) override;
    void OnPointerUp(const PointerInfo& pointer) override;
    void OnPointerClick(const PointerInfo& pointer) override;

private:
    bool interactable = true;
    bool pressed = false;
};

} // namespace orvane
