/*
 * Watches a particle system on every update while armed and, once it is no longer alive, disarms
 * itself and runs the stored callback. The component's updating flag is the arming.
 */
#include "game/ui/particles/ParticleSystemCompleteEvent.h"

#include "engine/base/Log.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/ElementType.h"

namespace orvane {

namespace {
const auto particleSystemCompleteEventElement =
    ElementType::Behaviour<ParticleSystemCompleteEvent>("ParticleSystemCompleteEvent");
} // namespace

void ParticleSystemCompleteEvent::SetAnimationFinishFunction(Callback<> callback) {
    onFinish = std::move(callback);
    SetUpdating(true);
}

void ParticleSystemCompleteEvent::FinishAnim() {
    // Comes before the callback, so that a callback which arms the component again is not undone.
    SetUpdating(false);
    Log::Debug("FinishAnim!!{}", GetNode().Name());
    onFinish();
}

void ParticleSystemCompleteEvent::OnUpdate() {
    const Handle<ParticleSystem> system = (target ? *target : GetNode()).Get<ParticleSystem>();
    if (system && !system->IsAlive()) FinishAnim();
}

} // namespace orvane
