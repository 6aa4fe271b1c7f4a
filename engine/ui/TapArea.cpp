/*
 * Follows a press from down to up and fires the signals; Released comes only after a Pressed.
 */
#include "engine/ui/TapArea.h"

#include "engine/scene/ElementType.h"

namespace orvane {

namespace {
const auto tapAreaElement = ElementType::Part<TapArea>("TapArea");
}

void TapArea::Read(const Attributes& attributes) {
    interactable = attributes.Bool("interactable", interactable);
    SetCatchesTouches(attributes.Bool("touch", true));
}

void TapArea::OnDisable() {
    // The flag is cleared before firing, so a pointer-up that follows stays silent.
    if (std::exchange(pressed, false)) Released.Fire();
}

void TapArea::OnPointerDown(const PointerInfo&) {
    if (!interactable) return;
    pressed = true;
    Pressed.Fire();
}

void TapArea::OnPointerUp(const PointerInfo&) {
    // Doesn't ask for interactable: a press begun before that was switched off still ends.
    if (std::exchange(pressed, false)) Released.Fire();
}

void TapArea::OnPointerClick(const PointerInfo&) {
    if (interactable) Clicked.Fire();
}

} // namespace orvane
