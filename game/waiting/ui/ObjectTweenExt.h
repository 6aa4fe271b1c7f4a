#pragma once

#include "game/framework/tween/QuickTween.h"

namespace orvane {

// Count-ups: any number of them run for one node, and each can be stopped alone.
class ObjectTweenExt {
public:
    static Handle<QuickTween> ValueTo(Node& target, QuickTween::Run run) {
        return QuickTween::ValueTo(target, std::move(run));
    }
    // Its completion never comes. One that has ended already is left in peace.
    static void Stop(Handle<QuickTween> tween) {
        if (tween) tween->Destroy();
    }
};

} // namespace orvane
