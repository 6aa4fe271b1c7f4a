#pragma once

#include "engine/scene/Component.h"

namespace orvane {

class Camera;

// Zooms a camera by the x scale of its own node, which an animation moves: 1.2 shows 0.8 of the view. The camera gets
// its size back when this goes.
class EffectInvincibleCameraMove : public Component {
public:
    explicit EffectInvincibleCameraMove(Camera& camera);

    float OriginalOrthographicSize() const { return originalSize; }
    void ResetOrthographicSize();

    void OnUpdate() override;
    void OnDestroy() override { ResetOrthographicSize(); }

private:
    Handle<Camera> targetCamera;
    float originalSize;
};

} // namespace orvane
