/*
 * Finds tweens by name and starts, reverses or stops them as a group. Playing forwards and
 * backwards share one path, which returns a wait that watches the tweens themselves and does not
 * depend on `then`.
 */
#include "game/framework/tween/NamedTweens.h"

namespace orvane {

namespace {

using Tweens = std::vector<Handle<TweenValue>>;

void DisableRivals(const TweenValue& tween) {
    for (const Handle<TweenValue>& handle : tween.GetNode().GetAll<TweenValue>()) {
        TweenValue& other = *handle;
        // Rivals sit on the same node, have the same type and move the same target. Those that
        // share the name are spared, so they can run together.
        const bool sameValue = typeid(other) == typeid(tween) && other.TargetNode() == tween.TargetNode();
        if (sameValue && other.tweenName != tween.tweenName) other.SetEnabled(false);
    }
}

float SecondsToFinish(const Handle<TweenValue>& tween) {
    // With a delay of 0.5, a time of 1 and three ping-pong repeats: 0.5 + 1 * 3 * 2 = 6.5 seconds.
    const int passesPerRepeat = tween->param.loopType == Tween::LoopType::PingPong ? 2 : 1;
    return tween->Delay() + tween->TweenTime() * tween->param.repeatCount * passesPerRepeat;
}

TweensEnded Play(Tweens tweens, void (TweenValue::*start)(), Callback<> then) {
    // A loop of its own: under an empty name the found tweens can be rivals, and a single loop
    // would disable some it had just started.
    for (const Handle<TweenValue>& tween : tweens) DisableRivals(*tween);
    for (const Handle<TweenValue>& tween : tweens) {
        tween->SetEnabled(true);
        (*tween.*start)();
    }
    // One on a hidden node stands still, so nobody may be left waiting for it.
    std::erase_if(tweens, [](const Handle<TweenValue>& tween) { return tween->IsEndless() || !tween->IsActive(); });
    // The maximum of an empty range is undefined, so this case must be split off.
    if (tweens.empty())
        then();
    else
        std::ranges::max(tweens, {}, SecondsToFinish)->Then(std::move(then));
    return TweensEnded(std::move(tweens));
}

} // namespace

Tweens FindTweens(const Node& node, std::string_view name, TweenScope scope) {
    Tweens tweens = node.GetAll<TweenValue>();
    if (scope == TweenScope::Below)
        for (const Node* child : node.Children())
            std::ranges::move(child->GetAllBelow<TweenValue>(Search::ActiveOnly), std::back_inserter(tweens));
    std::erase_if(tweens, [&](const Handle<TweenValue>& tween) { return !name.empty() && tween->tweenName != name; });
    return tweens;
}

bool TweensEnded::IsOver() {
    // A tween that is destroyed, hidden or halted counts as over, so a wait cannot hang on it.
    return std::ranges::none_of(tweens,
                                [](const auto& tween) { return tween && tween->IsActive() && tween->IsRunning(); });
}

TweensEnded PlayNamed(Node& node, std::string_view name, Callback<> then, TweenScope scope) {
    return Play(FindTweens(node, name, scope), &TweenValue::StartTween, std::move(then));
}

TweensEnded PlayNamedReverse(Node& node, std::string_view name, Callback<> then, TweenScope scope) {
    return Play(FindTweens(node, name, scope), &TweenValue::StartReverseTween, std::move(then));
}

void StopNamed(Node& node, std::string_view name, TweenScope scope) {
    // The search below the node covers active nodes only, so tweens on hidden ones stay enabled.
    for (const Handle<TweenValue>& tween : FindTweens(node, name, scope)) tween->SetEnabled(false);
}

} // namespace orvane
