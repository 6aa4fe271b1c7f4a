#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Part.h"

namespace orvane {

// Answers the first finger: a burst where it lands, and sparks that follow it while it stays down.
class LayerTouch : public Component {
public:
    struct Parts {
        Part<Node> effectParent{"TouchEffectParent"};
        Part<Node> tapEffect{"TouchEffectParent/Cmmon_TapEffect"};
        Part<ParticleSystem> continueEffect{"TouchEffectParent/Cmmon_TapEffectContinue"};
    };

    void OnCreate() override;
    void OnUpdate() override;

private:
    enum class Proc { None, Press, Continue };

    Routine ShowTapEffect(Vec2 place);

    Parts parts;
    Proc state = Proc::None;
    double pressTime = 0; // Real time.
};

} // namespace orvane
