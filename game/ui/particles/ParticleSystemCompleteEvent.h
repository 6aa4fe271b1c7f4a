#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

namespace orvane {

// Calls back, once for each arming, when a particle effect has died out. Without a particle system it never does.
class ParticleSystemCompleteEvent : public Component {
public:
    // The node whose system is watched; its own at first.
    void SetTarget(Node& node) { target = node; }
    // Arms it anew.
    void SetAnimationFinishFunction(Callback<> callback);
    void FinishAnim();

    void OnUpdate() override;

private:
    Handle<Node> target;
    Callback<> onFinish;
};

} // namespace orvane
