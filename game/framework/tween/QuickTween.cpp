/*
 * Adds up the frame times and hands the eased number to a callback in each frame; a move is such a
 * number that runs from 0 to 1 as the share of the way.
 */
#include "game/framework/tween/QuickTween.h"

#include "engine/base/Clock.h"

namespace orvane {

Handle<QuickTween> QuickTween::ValueTo(Node& node, Run run) {
    return node.Add<QuickTween>(std::move(run));
}

Handle<QuickTween> QuickTween::MoveTo(Node& node, Vec2 position, float time, Ease ease, Callback<> complete) {
    const auto move = [&node, start = node.LocalPosition(), position](double share) {
        node.SetLocalPosition(Lerp(start, position, static_cast<float>(share)));
    };
    return ValueTo(node, {.to = 1, .time = time, .ease = ease, .update = {&node, move}, .complete = complete});
}

void QuickTween::StopAll(Node& node) {
    for (const Handle<QuickTween>& tween : node.GetAll<QuickTween>()) tween->Destroy();
}

void QuickTween::OnUpdate() {
    constexpr double timeTolerance = 1e-5;
    elapsed += Clock::DeltaTime();
    if (elapsed + timeTolerance < run.time)
        return run.update(Lerp(run.from, run.to, EaseCurve(run.ease, static_cast<float>(elapsed / run.time))));

    run.update(run.to);
    // The update callback may have destroyed the tween, for example through `StopAll`, and then no
    // completion is reported.
    if (IsDestroyed()) return;
    Destroy();
    run.complete();
}

} // namespace orvane
