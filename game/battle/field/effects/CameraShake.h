#pragma once

#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"

namespace orvane {

// Jolts the camera on its node when a heavy blow lands. The HUD does not look through that camera, and stays.
class CameraShake : public Component {
public:
    // In units. A weaker jolt does not cut a stronger one short.
    void Jolt(float strength);

    void OnUpdate() override;

private:
    float power = 0;
    int beat = 0;
};

} // namespace orvane
