#pragma once

#include "engine/input/TouchTracker.h"

namespace orvane {

// The two fingers that a mouse lacks. They lie opposite each other; the wheel, or a drag, spreads and closes them.
class MousePinch {
public:
    explicit MousePinch(TouchTracker& touches) : touches(touches) {}

    // One finger is the pointer.
    void BeginDrag(Vec2 pointer);
    void Drag(Vec2 pointer);
    void EndDrag();

    // The fingers land around the pointer, and lift when the wheel has rested for a moment.
    void Turn(Vec2 pointer, float notches);
    void NextFrame();

    // Its touches have been ended by other means.
    void Forget() { driver = Driver::None; }

private:
    enum class Driver { None, Drag, Wheel };

    void Land(Driver by, Vec2 around);
    void Spread(Vec2 toFirstFinger);
    void Lift();

    TouchTracker& touches;
    Driver driver = Driver::None;
    Vec2 middle;
    Vec2 arm;
    int framesAtRest = 0;
};

} // namespace orvane
