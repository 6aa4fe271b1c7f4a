#pragma once

// Finds and plays the tweens of a template by name. An empty name matches all.
//
//     co_await PlayNamed(dialog, "End");                     // goes on at once if there is no such tween
//     PlayNamed(menu, "Begin", {this, [this] { Opened(); }});

#include "game/framework/tween/TweenBase.h"

namespace orvane {

// Where tweens are sought: on the node alone, or also on the active nodes below it.
enum class TweenScope { Node, Below };

std::vector<Handle<TweenValue>> FindTweens(const Node& node, std::string_view name,
                                           TweenScope scope = TweenScope::Below);

// The first on the node itself, of that kind.
template <class Kind = TweenValue> Handle<Kind> FindTween(const Node& node, std::string_view name) {
    for (const Handle<Kind>& tween : node.GetAll<Kind>())
        if (name.empty() || tween->tweenName == name) return tween;
    return nullptr;
}

// The end of some tweens, for a routine to await; it may be ignored. Endless and hidden ones do not count.
class TweensEnded final : public Wait {
public:
    explicit TweensEnded(std::vector<Handle<TweenValue>> tweens) : tweens(std::move(tweens)) {}
    bool await_ready() { return IsOver(); }
    bool IsOver() override;

private:
    std::vector<Handle<TweenValue>> tweens;
};

// Enables and starts them, and disables tweens of other names that would fight them over the same value. `then` is
// called once, when the longest has finished; at once if there is none to wait for.
TweensEnded PlayNamed(Node& node, std::string_view name, Callback<> then = nullptr,
                      TweenScope scope = TweenScope::Below);
TweensEnded PlayNamedReverse(Node& node, std::string_view name, Callback<> then = nullptr,
                             TweenScope scope = TweenScope::Below);
// Disables them: they stand still and report nothing.
void StopNamed(Node& node, std::string_view name, TweenScope scope = TweenScope::Below);

} // namespace orvane
