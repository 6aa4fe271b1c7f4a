/*
 * Plays two fingers, mirrored about `middle`, into the touch tracker. `driver` says whether a drag
 * or the wheel holds them, and the moves and lifts of the other leave them alone.
 */
#include "engine/input/MousePinch.h"

namespace orvane {

namespace {

constexpr TouchTracker::Source firstFinger{TouchTracker::Device::Pinch, 0};
constexpr TouchTracker::Source secondFinger{TouchTracker::Device::Pinch, 1};
constexpr Vec2 armAtFirst{200, 0};
constexpr float unitsPerNotch = 10;
constexpr int framesUntilLift = 8;

} // namespace

void MousePinch::BeginDrag(Vec2 pointer) {
    // With the pointer at (50, 0), the middle is (-150, 0) and the second finger lands at (-350,
    // 0).
    Land(Driver::Drag, pointer - armAtFirst);
}

void MousePinch::Drag(Vec2 pointer) {
    if (driver == Driver::Drag) Spread(pointer - middle);
}

void MousePinch::EndDrag() {
    if (driver == Driver::Drag) Lift();
}

void MousePinch::Turn(Vec2 pointer, float notches) {
    if (!touches.IsAnyDown()) Land(Driver::Wheel, pointer);
    if (driver != Driver::Wheel) return;
    // One notch takes the arm from 200 to 210, which sets the fingers 420 apart. At 0 they meet
    // instead of crossing.
    Spread({std::max(arm.x + notches * unitsPerNotch, 0.f), 0});
    framesAtRest = 0;
}

void MousePinch::NextFrame() {
    // The ninth frame in a row without a turn lifts them.
    if (driver == Driver::Wheel && ++framesAtRest > framesUntilLift) Lift();
}

void MousePinch::Land(Driver by, Vec2 around) {
    driver = by;
    middle = around;
    arm = armAtFirst;
    touches.Down(firstFinger, middle + arm);
    touches.Down(secondFinger, middle - arm);
}

void MousePinch::Spread(Vec2 toFirstFinger) {
    arm = toFirstFinger;
    touches.Move(firstFinger, middle + arm);
    touches.Move(secondFinger, middle - arm);
}

void MousePinch::Lift() {
    driver = Driver::None;
    touches.Up(firstFinger);
    touches.Up(secondFinger);
}

} // namespace orvane
