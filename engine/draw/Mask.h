#pragma once

#include "engine/draw/DrawScope.h"
#include "engine/draw/Sprite.h"

namespace orvane {

// All at and below its node shows only where a sprite, stretched over the node's rectangle, is opaque. Of nested
// masks the innermost gives the shape; the others clip to their rectangles.
class Mask : public DrawScope {
public:
    // Without a sprite it does nothing.
    const SpritePtr& GetSprite() const { return sprite; }
    void SetSprite(SpritePtr value) { sprite = std::move(value); }

    // From the canvas to units from its lower left corner, as it stood when the draw order was last collected.
    const Transform& FromCanvas() const { return fromCanvas; }

    void Read(const Attributes& attributes) override;
    void Enter(DrawState& state) override;

private:
    SpritePtr sprite;
    Transform fromCanvas;
};

} // namespace orvane
