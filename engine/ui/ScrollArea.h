#pragma once

#include "engine/base/Signal.h"
#include "engine/draw/Drawable.h"
#include "engine/ui/PointerEvents.h"

namespace orvane {

class ScrollBar;

// Moves a content node inside its parent, the viewport, by drag, inertia, wheel and bar. Content that is smaller than
// the viewport rests where its pivot says: at the top when the pivot is at its top. Disabled, it takes no input.
class ScrollArea : public Drawable, public DragReceiver, public WheelReceiver {
public:
    // What happens at the content's edges.
    enum class Movement { Unrestricted, Elastic, Clamped };

    // The normalised position, once in each frame in which the content moved or a size changed, also by code.
    Signal<Vec2> Scrolled;
    Signal<const PointerInfo&> DragBegan;
    Signal<const PointerInfo&> Dragged;
    Signal<const PointerInfo&> DragEnded;

    Handle<Node> Content() const { return content; }
    void SetContent(Node& value);
    Handle<Node> Viewport() const;

    bool IsHorizontal() const { return horizontal; }
    void SetHorizontal(bool value) { horizontal = value; }
    bool IsVertical() const { return vertical; }
    void SetVertical(bool value) { vertical = value; }
    void SetMovement(Movement value) { movement = value; }

    // x is 0 at the left end and 1 at the right; y is 0 at the bottom and 1 at the top.
    Vec2 NormalizedPosition() const;
    void SetHorizontalPosition(float share);
    void SetVerticalPosition(float share);
    // How much of the content is in view on each axis, 1 at most.
    Vec2 VisibleShare() const;

    Vec2 Velocity() const { return velocity; } // Units a second.
    void StopMovement() { velocity = {}; }
    bool IsDragging() const { return draggingFinger.has_value(); }

    Handle<ScrollBar> Bar() const { return bar; }
    void SetBar(ScrollBar& value);

    void Read(const Attributes& attributes) override;
    void OnUpdate() override;
    void OnDisable() override;

    bool TakesDrags() const override { return content && (horizontal || vertical); }
    void OnDragPrepare(const PointerInfo& pointer) override;
    void OnDragBegin(const PointerInfo& pointer) override;
    void OnDrag(const PointerInfo& pointer) override;
    void OnDragEnd(const PointerInfo& pointer) override;
    void OnWheel(Vec2 notches) override;

private:
    // The content's positions at its two ends; one point on an axis where it fits.
    Rect Travel() const;
    Vec2 OnFreeAxes(Vec2 wanted) const;
    void Coast(float Vec2::* axis, float seconds);
    void ReportChange();

    Handle<Node> content;
    Handle<ScrollBar> bar;
    Movement movement = Movement::Elastic;
    bool horizontal = false;
    bool vertical = true;
    bool inertia = true;

    std::optional<int> draggingFinger;
    Vec2 dragOrigin;  // Where the finger was in the viewport when the drag began.
    Vec2 dragContent; // Where the content was when the drag began.
    Vec2 velocity;
    Vec2 lastPosition;
    std::optional<Vec2> lastRange;
};

} // namespace orvane
