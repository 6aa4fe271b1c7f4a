#pragma once

#include "engine/base/Callback.h"
#include "engine/ui/Animator.h"

namespace orvane {

// Calls back, once for each arming, when an animator's state has played out. A loop never has.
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

} // namespace orvane
