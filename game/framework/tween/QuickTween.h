#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Easing.h"
#include "engine/scene/Node.h"

namespace orvane {

// A number that runs once from one value to another, for count-ups and simple moves. It reports in each frame from the
// next on, lands exactly on its end, completes in that same frame and removes itself. With a time of 0 it reports once.
// Destroying it stops it without completion. Any number of them run on one node.
class QuickTween : public Component {
public:
    struct Run {
        double from = 0;
        double to = 0;
        float time = 0; // Seconds.
        Ease ease = Ease::EaseOutExpo;
        Callback<double> update;
        Callback<> complete;
    };

    static Handle<QuickTween> ValueTo(Node& node, Run run);
    // Moves the node's local position in a straight line.
    static Handle<QuickTween> MoveTo(Node& node, Vec2 position, float time, Ease ease = Ease::EaseOutExpo,
                                     Callback<> complete = nullptr);
    static void StopAll(Node& node);

    explicit QuickTween(Run run) : Component(UpdatePhase::Tweens), run(std::move(run)) {}
    void OnUpdate() override;

private:
    Run run;
    double elapsed = 0;
};

} // namespace orvane
