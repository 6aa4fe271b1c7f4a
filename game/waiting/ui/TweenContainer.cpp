/*
 * Starts the tweens of one node in a single pass and hangs the caller's callback on the last in
 * the list.
 */
#include "game/waiting/ui/TweenContainer.h"

#include "engine/scene/ElementType.h"
#include "game/framework/tween/TweenBase.h"

namespace orvane {

namespace {
const auto tweenContainerElement = ElementType::Behaviour<TweenContainer>("TweenContainer");
} // namespace

void TweenContainer::TweenStartAll(Callback<> finished) {
    const auto tweens = GetNode().GetAll<TweenValue>();
    for (const Handle<TweenValue>& tween : tweens) tween->StartTween();
    // If the last tween takes 1 second and an earlier one 2, `finished` runs after 1.
    if (!tweens.empty()) tweens.back()->Then(std::move(finished));
}

} // namespace orvane
