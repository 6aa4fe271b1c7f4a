/*
 * Links the animator on its own node to a stored callback, by way of a named animation event.
 */
#include "game/ui/view/AnimationCompleteEvent.h"

#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "engine/ui/Animator.h"

namespace orvane {

namespace {
const auto animationCompleteEventElement = ElementType::Behaviour<AnimationCompleteEvent>("AnimationCompleteEvent");
} // namespace

void AnimationCompleteEvent::FinishAnim() {
    Log::Debug("FinishAnim!!{}", GetNode().Name());
    onFinish();
}

void AnimationCompleteEvent::OnCreate() {
    // Without an animator nothing is connected, and the callback then runs only through a direct
    // call of FinishAnim.
    if (const Handle<Animator> animator = GetNode().Get<Animator>())
        animator->EventReached.Connect(this, [this](const std::string& event) {
            if (event == "FinishAnim") FinishAnim();
        });
}

} // namespace orvane
