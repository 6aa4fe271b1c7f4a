#pragma once

#include "engine/input/MousePinch.h"

#include <set>

namespace orvane {

// What stands between `InputFeed`, which writes `reported`, and `Input`, which reads `frame`.
class InputState : public Owner {
public:
    // All but the touches.
    struct Desk {
        Vec2 mousePosition;
        Vec2 wheel;
        std::set<Key> heldKeys;
        std::set<Key> pressedKeys;
        std::vector<Keystroke> keystrokes;
        std::string composition;
    };

    InputState();

    TouchTracker tracker;
    MousePinch pinch{tracker};
    Desk reported;

    std::vector<Touch> touches;
    Desk frame;
    Signal<> delivered;

    bool multiTouch = true;
    int multiTouchClaims = 0;
    std::optional<Rect> textEntryArea;
    bool textEntryEnded = false;

private:
    void Deliver();
};

} // namespace orvane
