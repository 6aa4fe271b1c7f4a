/*
 * Zooms from the size stored at construction, not from the current one, so repeated updates do not
 * add up: a scale of 1 gives the stored size again.
 */
#include "game/battle/field/effects/EffectInvincibleCameraMove.h"

#include "engine/draw/Camera.h"
#include "engine/scene/Node.h"

namespace orvane {

EffectInvincibleCameraMove::EffectInvincibleCameraMove(Camera& camera)
    : targetCamera(camera), originalSize(camera.HalfHeight()) {}

void EffectInvincibleCameraMove::ResetOrthographicSize() {
    if (targetCamera) targetCamera->SetHalfHeight(originalSize);
}

void EffectInvincibleCameraMove::OnUpdate() {
    if (targetCamera) targetCamera->SetHalfHeight(originalSize * (2 - GetNode().Scale().x));
}

} // namespace orvane
