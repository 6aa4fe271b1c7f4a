/*
 * Follows the first touch through a small state machine that OnUpdate drives. A press starts a
 * one-off tap effect, and a touch held long enough switches on a single continuous effect that
 * moves with it until it is over. Each tap effect lives out its time in its own routine, so quick
 * taps can overlap.
 */
#include "game/ui/layers/LayerTouch.h"

#include "engine/base/Clock.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"

namespace orvane {

namespace {

constexpr double continueEffectDelay = 0.1; // Seconds, both.
constexpr double tapEffectLife = 1;

} // namespace

void LayerTouch::OnCreate() {
    parts = BindParts<Parts>(GetNode());
}

void LayerTouch::OnUpdate() {
    if (Input::Touches().empty() || Input::Touches().front().synthetic) return;
    const Touch touch = Input::Touches().front();
    const Vec2 place = CanvasToLocal(*parts.effectParent, touch.position);

    if (touch.phase == TouchPhase::Began) {
        state = Proc::Press;
        pressTime = Clock::RealTime();
        Start(ShowTapEffect(place));
    } else if (touch.IsOver()) {
        state = Proc::None;
        parts.continueEffect.SetActive(false);
    }

    // Pressed at 5.00 and still down at 5.10, the touch gets its sparks. Lifted at 5.05, it never
    // does.
    if (state == Proc::Press && Clock::RealTime() >= pressTime + continueEffectDelay) {
        state = Proc::Continue;
        parts.continueEffect.SetActive(true);
        parts.continueEffect->Play();
    }
    if (state == Proc::Continue) parts.continueEffect.GetNode().SetLocalPosition(place);
}

Routine LayerTouch::ShowTapEffect(Vec2 place) {
    const Handle<Node> effect = parts.tapEffect->Copy();
    effect->SetLocalPosition(place);
    effect->SetActive(true);
    co_await Seconds(tapEffectLife);
    effect->Destroy();
}

} // namespace orvane
