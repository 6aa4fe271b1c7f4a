#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"

#include <string_view>

namespace orvane {

class Skeleton;

// The figure on a banner. It waits, and answers each tap with the next of four motions.
class CharacterAnimation : public Component {
public:
    explicit CharacterAnimation(int characterId) : characterId(characterId) {}

    // Both carry the animation's name: that of a motion that a tap began, and that of each pass that ended.
    Signal<std::string_view> OnAnimationStart;
    Signal<std::string_view> OnAnimationEnd;

    void OnCreate() override;
    void OnEnable() override;

private:
    void SetSkeleton(Node& model);
    void ChangeMotion();
    Routine EndToWait();
    void Wait();

    int characterId;
    Handle<Skeleton> skeleton;
    std::size_t motionId = 0;
    RunningRoutine returning;
};

} // namespace orvane
