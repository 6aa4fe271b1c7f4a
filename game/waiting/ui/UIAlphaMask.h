#pragma once

#include "engine/draw/Mask.h"

namespace orvane {

// Cuts its node's image, and all below it, to the shape of a sprite. In a template this is the engine's `<Mask>`.
class UIAlphaMask : public Mask {
public:
    // Without a sprite the mask stays as it is.
    void SetMask(SpritePtr shape) {
        if (shape) SetSprite(std::move(shape));
    }
};

} // namespace orvane
