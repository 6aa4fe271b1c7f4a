/*
 * Static access to the one shared `InputState`. What the player did is read from `touches` and
 * `frame`, which are replaced once a frame, while the multi-touch switch and the text entry area
 * take effect at once.
 */
#include "engine/input/Input.h"

#include "engine/base/Services.h"
#include "engine/input/InputState.h"

namespace orvane {

std::span<const Touch> Input::Touches() {
    return Service<InputState>().touches;
}

void Input::SetMultiTouchEnabled(bool enabled) {
    Service<InputState>().multiTouch = enabled;
}

bool Input::IsMultiTouchEnabled() {
    const InputState& state = Service<InputState>();
    // The switch keeps its own value under a claim, so it counts again once the last claim is
    // gone.
    return state.multiTouch || state.multiTouchClaims > 0;
}

Vec2 Input::MousePosition() {
    return Service<InputState>().frame.mousePosition;
}

Vec2 Input::Wheel() {
    return Service<InputState>().frame.wheel;
}

bool Input::IsKeyHeld(Key key) {
    return Service<InputState>().frame.heldKeys.contains(key);
}

bool Input::WasKeyPressed(Key key) {
    return Service<InputState>().frame.pressedKeys.contains(key);
}

std::span<const Keystroke> Input::Keystrokes() {
    return Service<InputState>().frame.keystrokes;
}

const std::string& Input::Composition() {
    return Service<InputState>().frame.composition;
}

void Input::SetTextEntryArea(std::optional<Rect> area) {
    InputState& state = Service<InputState>();
    state.textEntryArea = area;
    // Only clearing the area ends text entry; going straight from one area to another does not.
    if (area) return;
    state.textEntryEnded = true;
    // `reported` is copied into `frame` at the next delivery and would bring the old word back.
    state.reported.composition.clear();
    state.frame.composition.clear(); // Else a field that begins in the same frame would take it over.
}

std::optional<Rect> Input::TextEntryArea() {
    return Service<InputState>().textEntryArea;
}

Signal<>& Input::Delivered() {
    return Service<InputState>().delivered;
}

} // namespace orvane
