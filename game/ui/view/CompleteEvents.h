#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "engine/ui/Animator.h"

namespace orvane {

// Calls back each time its node's animation passes an `<Event name="FinishAnim">`.
class AnimationCompleteEvent : public Component {
public:
    void SetAnimationFinishFunction(Callback<> callback) { onFinish = std::move(callback); }
    void FinishAnim();

    void OnCreate() override;

private:
    Callback<> onFinish;
};

// No caller yet. Calls back, once for each arming, when an animator's state has played out. A loop never has.
class AnimatorCompleteEvent : public Component {
public:
    // Arms it anew. A state's name narrows it to that state, now and later; the empty name changes nothing.
    void SetAnimationFinishFunction(Callback<> callback, std::string_view state = {});
    void Reset() { SetUpdating(true); }
    // Calls back now, which uses up the arming.
    void FinishAnim();

    // That of its own node, unless the template names another part.
    Handle<Animator> GetAnimator() const { return animator; }

    void Read(const Attributes& attributes) override;
    void OnCreate() override;
    void OnUpdate() override;

private:
    Handle<Animator> animator;
    std::string stateName;
    Callback<> onFinish;
};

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
