#pragma once

#include "engine/scene/Component.h"

namespace orvane {

// How fast time passes at and below its node, for animators, tweens, particles and skeletons. Paces inside each other
// multiply. Routines keep to the clock, unless they wait with `PacedSeconds`.
//
//     Pace::Set(effect, 0);      // it stands still
class Pace : public Component {
public:
    static void Set(Node& node, float factor);
    // The product of all paces at and above the node.
    static float Of(const Node& node);
    // The game time that passes there in this frame.
    static float DeltaTime(const Node& node);

    void OnDestroy() override;

private:
    void SetFactor(float value);

    float factor = 1;
};

// Seconds as they pass at a node. It is over when the node is gone.
class [[nodiscard]] PacedSeconds final : public Wait {
public:
    PacedSeconds(const Node& node, float seconds);
    bool IsOver() override;

private:
    Handle<const Node> node;
    float left;
};

} // namespace orvane
