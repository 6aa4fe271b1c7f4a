/*
 * Once a frame, hands what was reported over to the side that `Input` reads.
 */
#include "engine/input/InputState.h"

#include "engine/scene/World.h"

namespace orvane {

InputState::InputState() {
    World::Current().InputDue.Connect(this, [this] { Deliver(); });
}

void InputState::Deliver() {
    // Before the tracker, so that fingers lifted here end in this frame's touches.
    pinch.NextFrame();
    touches = tracker.NextFrame();
    frame = reported;
    reported.wheel = {};
    reported.pressedKeys.clear();
    reported.keystrokes.clear();
    delivered.Fire();
}

} // namespace orvane
