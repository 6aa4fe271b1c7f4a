#pragma once

// How touches reach widgets. The top-most thing under a touch takes it; from there the event rises to the nearest node
// that has an active receiver of its kind, and every such receiver on that node hears it. A component becomes a
// receiver by also deriving from one of the classes below.

#include "engine/scene/Node.h"

namespace orvane {

// A finger, or the mouse, during one press. Points are on the canvas.
struct PointerInfo {
    int fingerId = 0;
    Vec2 position;
    Vec2 pressPosition;
    Vec2 delta; // In a drag: the movement since the last report, so that the reports add up to the whole way.

    // The two points as that node sees them: around its pivot, through its layer's camera.
    Vec2 PositionIn(const Node& node) const;
    Vec2 PressPositionIn(const Node& node) const;
};

class PressReceiver {
public:
    virtual void OnPointerDown(const PointerInfo&) {}
    // Follows every down: at the release, or earlier when another node takes the press over as a drag.
    virtual void OnPointerUp(const PointerInfo&) {}
    // After the up, when the press ended over the node that it began on.
    virtual void OnPointerClick(const PointerInfo&) {}

protected:
    PressReceiver();
    ~PressReceiver() = default;
};

class DragReceiver {
public:
    // While false, drags pass on to the nodes above.
    virtual bool TakesDrags() const { return true; }
    // A press landed that may become its drag.
    virtual void OnDragPrepare(const PointerInfo&) {}
    // The press has moved further than the drag threshold.
    virtual void OnDragBegin(const PointerInfo&) {}
    virtual void OnDrag(const PointerInfo&) {}
    virtual void OnDragEnd(const PointerInfo&) {}

protected:
    DragReceiver();
    ~DragReceiver() = default;
};

class WheelReceiver {
public:
    virtual void OnWheel(Vec2 notches) = 0;

protected:
    WheelReceiver();
    ~WheelReceiver() = default;
};

class PointerEvents {
public:
    // The node that would hear a press at this point of the canvas; empty when none would.
    static Handle<Node> PressTargetAt(Vec2 point);
    // The top-most node that catches touches there, and whether a press or a drag on it would be heard.
    static Handle<Node> TopNodeAt(Vec2 point);
    static bool IsOnWidget(Node& hit);
};

} // namespace orvane
