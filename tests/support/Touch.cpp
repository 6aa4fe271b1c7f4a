#include "tests/support/Touch.h"

#include "engine/draw/Camera.h"
#include "engine/ui/Collider.h"
#include "tests/support/TestWorld.h"

namespace orvane::test {

Vec2 MiddleOf(const Node& node) {
    const Handle<Collider> collider = node.Get<Collider>();
    return LocalToCanvas(node, (collider ? collider->Box() : node.LocalRect()).Center());
}

void Press(Vec2 point) {
    InputFeed::MouseDown(point);
    Step();
}

void Press(const Node& node) {
    Press(MiddleOf(node));
}

void MoveTo(Vec2 point) {
    InputFeed::MouseMove(point);
    Step();
}

void Release() {
    InputFeed::MouseUp(Input::MousePosition());
    Step();
}

void Tap(Vec2 point) {
    Press(point);
    Release();
}

void Tap(const Node& node) {
    Tap(MiddleOf(node));
}

void Drag(Vec2 from, Vec2 to, int frames) {
    Press(from);
    for (int frame = 1; frame <= frames; ++frame) MoveTo(Lerp(from, to, static_cast<float>(frame) / frames));
    Release();
}

void Drag(const Node& node, Vec2 way, int frames) {
    Drag(MiddleOf(node), MiddleOf(node) + way, frames);
}

void TurnWheel(const Node& over, float notches) {
    InputFeed::MouseMove(MiddleOf(over));
    InputFeed::Wheel({0, notches});
    Step();
}

void Type(std::string_view text) {
    InputFeed::Text(text);
    Step();
}

void HitKey(Key key) {
    InputFeed::KeyDown(key);
    InputFeed::KeyUp(key);
    Step();
}

} // namespace orvane::test
