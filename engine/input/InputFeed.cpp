/*
 * Sorts reported events into the shared `InputState`: fingers and the mouse go to the tracker,
 * Control drags and the wheel to the pinch, keys and text to `reported`. There they gather until
 * the next frame's delivery.
 */
#include "engine/input/InputFeed.h"

#include "engine/base/Services.h"
#include "engine/input/InputState.h"

namespace orvane {

namespace {

using Device = TouchTracker::Device;

InputState& State() {
    return Service<InputState>();
}

void Land(TouchTracker::Source source, Vec2 position) {
    // With multi-touch off, a finger that lands beside another gets no contact, so the tracker
    // drops its later moves and its lift too.
    if (Input::IsMultiTouchEnabled() || !State().tracker.IsAnyDown()) State().tracker.Down(source, position);
}

bool IsControlHeld() {
    return State().reported.heldKeys.contains(Key::Control);
}

} // namespace

void InputFeed::FingerDown(std::int64_t finger, Vec2 position) {
    Land({Device::Screen, finger}, position);
}

void InputFeed::FingerMove(std::int64_t finger, Vec2 position) {
    State().tracker.Move({Device::Screen, finger}, position);
}

void InputFeed::FingerUp(std::int64_t finger, Vec2 position) {
    // Before `Up`, because a contact that is ending no longer takes moves.
    FingerMove(finger, position);
    State().tracker.Up({Device::Screen, finger});
}

void InputFeed::MouseDown(Vec2 position) {
    State().reported.mousePosition = position;
    if (Input::IsMultiTouchEnabled() && IsControlHeld())
        State().pinch.BeginDrag(position);
    else
        Land({Device::Mouse}, position);
}

void InputFeed::MouseMove(Vec2 position) {
    State().reported.mousePosition = position;
    State().tracker.Move({Device::Mouse}, position);
    State().pinch.Drag(position);
}

void InputFeed::MouseUp(Vec2 position) {
    MouseMove(position);
    // Which of the two took the press is not remembered; the one that did not ignores its call.
    State().tracker.Up({Device::Mouse});
    State().pinch.EndDrag();
}

void InputFeed::Wheel(Vec2 notches) {
    State().reported.wheel += notches;
    if (Input::IsMultiTouchEnabled()) State().pinch.Turn(State().reported.mousePosition, notches.y);
}

void InputFeed::KeyDown(Key key) {
    InputState::Desk& desk = State().reported;
    // `insert` succeeds only for a key that is not yet held, so a repeat may add a keystroke but
    // no second press.
    if (desk.heldKeys.insert(key).second) desk.pressedKeys.insert(key);
    // While the input method converts, the keys are its own: Enter confirms a word and does not end the line.
    if (desk.composition.empty()) desk.keystrokes.push_back({.key = key, .withControl = IsControlHeld()});
}

void InputFeed::KeyUp(Key key) {
    // `pressedKeys` keeps it, so that a key tapped between two frames still shows as pressed.
    State().reported.heldKeys.erase(key);
}

void InputFeed::Text(std::string_view text) {
    State().reported.composition.clear();
    if (!text.empty()) State().reported.keystrokes.push_back({.text = std::string(text)});
}

void InputFeed::Composition(std::string_view text) {
    State().reported.composition = text;
}

bool InputFeed::TakeTextEntryEnd() {
    return std::exchange(State().textEntryEnded, false);
}

void InputFeed::CancelAll() {
    State().tracker.CancelAll();
    // The tracker has already cancelled the pinch's fingers, so nothing is left to lift.
    State().pinch.Forget();
    State().reported.heldKeys.clear();
}

} // namespace orvane
