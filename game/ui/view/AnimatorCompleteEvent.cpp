/*
 * Polls an animator on every update while armed and calls back when its state has played to the
 * end. Setting the callback turns updates on and FinishAnim turns them off.
 */
#include "game/ui/view/AnimatorCompleteEvent.h"

#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"

namespace orvane {

namespace {
const auto animatorCompleteEventElement = ElementType::Behaviour<AnimatorCompleteEvent>("AnimatorCompleteEvent");
} // namespace

void AnimatorCompleteEvent::SetAnimationFinishFunction(Callback<> callback, std::string_view state) {
    onFinish = std::move(callback);
    if (!state.empty()) stateName = state;
    Reset();
}

void AnimatorCompleteEvent::FinishAnim() {
    // Off before the callback, so that one which arms again stays armed.
    SetUpdating(false);
    Log::Debug("finishAnim!!{}", GetNode().Name());
    onFinish();
}

void AnimatorCompleteEvent::Read(const Attributes& attributes) {
    animator = attributes.Part<Animator>("animator");
}

void AnimatorCompleteEvent::OnCreate() {
    // Must follow Read, whose named part takes precedence over the node's own animator.
    if (!animator) animator = GetNode().Get<Animator>();
}

void AnimatorCompleteEvent::OnUpdate() {
    if (!animator || animator->IsLooping() || animator->NormalizedTime() < 1) return;
    // Another state's end does not use up the arming; the watch goes on.
    if (!stateName.empty() && animator->StateName() != stateName) return;
    Log::Debug("{}", animator->NormalizedTime());
    FinishAnim();
}

} // namespace orvane
