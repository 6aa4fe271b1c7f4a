/*
 * Holds three components that run a stored callback when an effect is over. The first reacts to an
 * event within the animation and needs no arming. The other two poll on every update while armed,
 * with the component's updating flag as the arming, and clear it in FinishAnim before they call
 * back.
 */
#include "game/ui/view/CompleteEvents.h"

#include "engine/base/Log.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/ElementType.h"

namespace orvane {
namespace {

const auto animationCompleteEventElement = ElementType::Behaviour<AnimationCompleteEvent>("AnimationCompleteEvent");

const auto animatorCompleteEventElement = ElementType::Behaviour<AnimatorCompleteEvent>("AnimatorCompleteEvent");

const auto particleSystemCompleteEventElement =
    ElementType::Behaviour<ParticleSystemCompleteEvent>("ParticleSystemCompleteEvent");

} // namespace

void AnimationCompleteEvent::FinishAnim() {
    Log::Debug("FinishAnim!!{}", GetNode().Name());
    onFinish();
}

void AnimationCompleteEvent::OnCreate() {
    if (const Handle<Animator> animator = GetNode().Get<Animator>())
        animator->EventReached.Connect(this, [this](const std::string& event) {
            if (event == "FinishAnim") FinishAnim();
        });
}

void AnimatorCompleteEvent::SetAnimationFinishFunction(Callback<> callback, std::string_view state) {
    onFinish = std::move(callback);
    // The name outlives the arming: a later call without one still waits for the state named
    // earlier.
    if (!state.empty()) stateName = state;
    Reset();
}

void AnimatorCompleteEvent::FinishAnim() {
    // Has to precede the callback, which may arm the component again.
    SetUpdating(false);
    Log::Debug("finishAnim!!{}", GetNode().Name());
    onFinish();
}

void AnimatorCompleteEvent::Read(const Attributes& attributes) {
    animator = attributes.Part<Animator>("animator");
}

void AnimatorCompleteEvent::OnCreate() {
    if (!animator) animator = GetNode().Get<Animator>();
}

void AnimatorCompleteEvent::OnUpdate() {
    // A normalized time of 1 is the end of the state; at 0.99 the watch goes on.
    if (!animator || animator->IsLooping() || animator->NormalizedTime() < 1) return;
    if (!stateName.empty() && animator->StateName() != stateName) return;
    Log::Debug("{}", animator->NormalizedTime());
    FinishAnim();
}

void ParticleSystemCompleteEvent::SetAnimationFinishFunction(Callback<> callback) {
    onFinish = std::move(callback);
    // A system that is already dead at this point calls back on the next update, not within this
    // call.
    SetUpdating(true);
}

void ParticleSystemCompleteEvent::FinishAnim() {
    SetUpdating(false);
    Log::Debug("FinishAnim!!{}", GetNode().Name());
    onFinish();
}

void ParticleSystemCompleteEvent::OnUpdate() {
    // Looked up anew on each update, so a target that is changed while armed counts from the next
    // update.
    const Handle<ParticleSystem> system = (target ? *target : GetNode()).Get<ParticleSystem>();
    if (system && !system->IsAlive()) FinishAnim();
}

} // namespace orvane
