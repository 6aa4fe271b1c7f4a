#pragma once

#include "engine/scene/Component.h"

namespace orvane {

class SpriteOutlineEffect;

// While it is enabled, the scene's `SpriteOutlineEffect` draws a line round all that is shown at and below its part.
// `<SpriteOutline/>`
class SpriteOutline : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;

private:
    Handle<SpriteOutlineEffect> effect;
};

} // namespace orvane
