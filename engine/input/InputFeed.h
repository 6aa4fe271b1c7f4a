#pragma once

#include "engine/input/Input.h"

namespace orvane {

// Where the window, or a test, reports what the player does. It shows in `Input` from the next frame on.
// Positions are on the canvas. A touch screen's fingers must not be reported as the mouse as well.
// The window keeps the system's text entry on while `Input::TextEntryArea` has a value.
class InputFeed {
public:
    // `finger` is any number that tells this finger from the others that are down.
    static void FingerDown(std::int64_t finger, Vec2 position);
    static void FingerMove(std::int64_t finger, Vec2 position);
    static void FingerUp(std::int64_t finger, Vec2 position);

    // The primary button.
    static void MouseDown(Vec2 position);
    static void MouseMove(Vec2 position);
    static void MouseUp(Vec2 position);
    static void Wheel(Vec2 notches);

    // Report a held key's repeats as further `KeyDown`s.
    static void KeyDown(Key key);
    static void KeyUp(Key key);
    static void Text(std::string_view text);
    static void Composition(std::string_view text);
    // Whether a field has ended text entry since the last question. The system's must end with it, even if another
    // field has begun since: else the input method would go on with the old word.
    static bool TakeTextEntryEnd();

    // The window lost the focus: all touches are cancelled and all keys released.
    static void CancelAll();
};

} // namespace orvane
