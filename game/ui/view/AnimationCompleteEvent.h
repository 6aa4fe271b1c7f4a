#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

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

} // namespace orvane
