#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Signal.h"

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace orvane {

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

// One finger on the screen in this frame. The mouse, while its primary button is down, is a finger too.
struct Touch {
    int fingerId = 0; // The lowest number that was free when it began.
    TouchPhase phase = TouchPhase::Began;
    Vec2 position; // On the canvas: in units from its middle, y up.
    Vec2 delta;    // Since the frame before.
    // One of the two fingers that the wheel or a drag with Control makes up for a pinch. Widgets ignore them.
    bool synthetic = false;

    bool IsOver() const { return phase == TouchPhase::Ended || phase == TouchPhase::Canceled; }
};

// A key. Those that type an ASCII character are that character in lower case: `Key{'p'}`.
enum class Key : char32_t {
    Backspace = '\b',
    Tab = '\t',
    Enter = '\r',
    Escape = 27,
    Space = ' ',
    Delete = 127,
    Left = 0x110000,
    Right,
    Up,
    Down,
    Home,
    End,
    Shift,
    Control,
    Alt,
};

// One step of typing, in the order in which it happened: a finished text, or else a key (which repeats while held).
struct Keystroke {
    std::string text;
    Key key{};
    bool withControl = false;
};

// What the player does in this frame. It is constant within a frame; `InputFeed` is where it comes from.
class Input {
public:
    // Each touch is seen as begun in exactly one frame and as over in exactly one later frame.
    static std::span<const Touch> Touches();
    // While off, a finger that lands beside another is ignored. On at first.
    static void SetMultiTouchEnabled(bool enabled);
    static bool IsMultiTouchEnabled();

    static Vec2 MousePosition();
    static Vec2 Wheel(); // In notches; y is positive away from the player.

    static bool IsKeyHeld(Key key);
    static bool WasKeyPressed(Key key); // In this frame.

    static std::span<const Keystroke> Keystrokes();
    // What the input method is still converting; it is not part of any text yet.
    static const std::string& Composition();
    // A field that takes text names its place on the canvas, for the input method's window; nothing ends text entry.
    static void SetTextEntryArea(std::optional<Rect> area);
    static std::optional<Rect> TextEntryArea();

    // Fires once a frame, before any component runs, when the frame's input can be read.
    static Signal<>& Delivered();
};

} // namespace orvane
