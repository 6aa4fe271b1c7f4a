#pragma once

#include "engine/draw/Filter.h"

namespace orvane {

// Softens the picture on its node, except around one point of the world, which stays where it is when the picture
// moves. While the picture stands still it is blurred only once.
class MapTextureBlur : public Component {
public:
    // All in units.
    void Initialize(float size, Vec2 worldTarget, float radius);

    void OnUpdate() override;

private:
    Handle<Filter> filter;
    FilterLook look;
    Vec2 target;
};

} // namespace orvane
