#pragma once

#include "engine/draw/Drawable.h"

#include <optional>

namespace orvane {

// An invisible box by which a thing of the world is picked. Widgets do not see colliders, and picking sees nothing
// else. Of several under one point, the one in front in the draw order is hit.
class Collider : public Drawable {
public:
    // The node's own rectangle.
    Collider() { SetCatchesTouches(false); }
    // Around a point measured from the node's pivot.
    Collider(Vec2 center, Vec2 size) : Collider() { SetBox(center, size); }

    // The front-most at a point of the canvas; empty when there is none.
    static Handle<Collider> At(Vec2 canvasPoint);

    void SetBox(Vec2 center, Vec2 size) { box = Rect{center - size / 2, center + size / 2}; }
    Rect Box() const;
    // A blocking one belongs to the interface: it is there to keep touches away from the world behind it.
    bool Blocks() const { return blocks; }

    void Read(const Attributes& attributes) override;
    bool Contains(Vec2 point) const override { return Box().Contains(point); }

private:
    std::optional<Rect> box;
    bool blocks = false;
};

} // namespace orvane
