#pragma once

#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"

namespace orvane {

// The picture of a pinch view: its node's image, with a scale and an offset from the frame's middle.
class PinchInOutImageController : public Component {
public:
    // Shows it at its own size, in the middle.
    void SetTargetImage(SpritePtr sprite);

    float GetImageScale() const;
    void SetImageScale(float scale);
    void SetMove(Vec2 offset);
    void SetCenterX();
    void SetCenterY();
};

} // namespace orvane
