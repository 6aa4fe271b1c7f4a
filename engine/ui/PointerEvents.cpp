/*
 * Turns touches and wheel notches into calls on the receivers each time input is delivered. The
 * Dispatcher keeps one Press per finger from Begin through Move to End, with the two audiences
 * found where the finger landed, so later events go to the same nodes wherever it moves. These may
 * be different nodes, such as a button inside a scrolling list: once the finger has gone as far as
 * the threshold, the node that takes the drag wins, and the button gets its up but no click.
 */
#include "engine/ui/PointerEvents.h"

#include "engine/base/Services.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawOrder.h"
#include "engine/input/Input.h"
#include "engine/ui/Audience.h"
#include "engine/ui/TapMemory.h"

#include <map>

namespace orvane {

namespace {

constexpr float dragThreshold = 10; // How far a press moves before it is a drag, in units.

// Follows each finger from its press to its release.
class Dispatcher : public Owner {
public:
    Dispatcher() {
        Input::Delivered().Connect(this, [this] { Dispatch(); });
    }

private:
    struct Press {
        PointerInfo pointer;
        Audience<PressReceiver> pressed;
        Audience<DragReceiver> dragged;
        Vec2 reportedPosition;
        bool dragging = false;
    };

    void Dispatch() {
        for (const Touch& touch : Input::Touches()) {
            if (touch.synthetic) continue;
            TapMemory& memory = Service<TapMemory>();
            // Asked before Note hands over this touch, so that the answer rests on earlier ones. A
            // touch refused here gets no Press, and its later moves and release find none and are
            // skipped.
            const bool isMeant = touch.phase == TouchPhase::Began && !memory.IsNewAt(touch.position);
            memory.Note(touch);
            if (isMeant) Begin(touch);
            const auto press = presses.find(touch.fingerId);
            if (press == presses.end()) continue;
            Move(press->second, touch.position);
            // Move has already taken in the last position. The press leaves the map before its
            // listeners run.
            if (touch.IsOver()) End(presses.extract(press).mapped(), touch.phase);
        }
        if (Input::Wheel() == Vec2{}) return;
        const Handle<Node> underMouse = PointerEvents::TopNodeAt(Input::MousePosition());
        Audience<WheelReceiver>(underMouse).Tell(&WheelReceiver::OnWheel, Input::Wheel());
    }

    void Begin(const Touch& touch) {
        const Handle<Node> hit = PointerEvents::TopNodeAt(touch.position);
        const Press& press = presses[touch.fingerId] = {.pointer = {touch.fingerId, touch.position, touch.position},
                                                        .pressed = Audience<PressReceiver>(hit),
                                                        .dragged = Audience<DragReceiver>(hit),
                                                        .reportedPosition = touch.position};
        press.pressed.Tell(&PressReceiver::OnPointerDown, press.pointer);
        press.dragged.Tell(&DragReceiver::OnDragPrepare, press.pointer);
    }

    void Move(Press& press, Vec2 position) const {
        PointerInfo& pointer = press.pointer;
        // Kept up to date even when nothing takes drags, since End looks for the click's target at
        // this point.
        pointer.position = position;
        if (!press.dragged.GetNode() || position == press.reportedPosition) return;
        if (!press.dragging) {
            if ((position - pointer.pressPosition).Length() < dragThreshold) return;
            press.dragging = true;
            Service<TapMemory>().Forget(pointer.fingerId);
            // The exchange empties the audience, so End sends it neither a second up nor a click.
            // Where one node takes both, the press lives on and can still end in a click.
            if (press.pressed.GetNode() != press.dragged.GetNode())
                std::exchange(press.pressed, {}).Tell(&PressReceiver::OnPointerUp, pointer);
            press.dragged.Tell(&DragReceiver::OnDragBegin, pointer);
        }
        // The first delta holds the whole way from the press: if the finger is 4 units away, then
        // 12, nothing is reported at 4 and the first delta is 12 long.
        pointer.delta = position - std::exchange(press.reportedPosition, position);
        press.dragged.Tell(&DragReceiver::OnDrag, pointer);
    }

    // A cancelled touch still gets its up and the end of its drag, but no click.
    static void End(const Press& press, TouchPhase phase) {
        // Asked before the up, whose listeners may move what was under the finger.
        const bool isClick = phase == TouchPhase::Ended && press.pressed.GetNode() &&
                             PointerEvents::PressTargetAt(press.pointer.position) == press.pressed.GetNode();
        press.pressed.Tell(&PressReceiver::OnPointerUp, press.pointer);
        if (isClick) press.pressed.Tell(&PressReceiver::OnPointerClick, press.pointer);
        if (press.dragging) press.dragged.Tell(&DragReceiver::OnDragEnd, press.pointer);
    }

    std::map<int, Press> presses;
};

} // namespace

Vec2 PointerInfo::PositionIn(const Node& node) const {
    return CanvasToLocal(node, position);
}

Vec2 PointerInfo::PressPositionIn(const Node& node) const {
    return CanvasToLocal(node, pressPosition);
}

// The first receiver of a run brings the dispatcher to life.

PressReceiver::PressReceiver() {
    Service<Dispatcher>();
}

DragReceiver::DragReceiver() {
    Service<Dispatcher>();
}

WheelReceiver::WheelReceiver() {
    Service<Dispatcher>();
}

Handle<Node> PointerEvents::PressTargetAt(Vec2 point) {
    return Audience<PressReceiver>(TopNodeAt(point)).GetNode();
}

Handle<Node> PointerEvents::TopNodeAt(Vec2 point) {
    const auto hits = DrawablesAt(point);
    return hits.empty() ? nullptr : &hits.front()->GetNode();
}

bool PointerEvents::IsOnWidget(Node& hit) {
    // Each audience is sought from the hit upwards, so a plain label inside a button counts as
    // well.
    return Audience<PressReceiver>(hit).GetNode() || Audience<DragReceiver>(hit).GetNode();
}

} // namespace orvane
