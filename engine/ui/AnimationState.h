#pragma once

#include "engine/ui/AnimatedProperty.h"

#include <optional>
#include <string>
#include <vector>

namespace orvane {

// One value of one node, moving during a stretch of a state's time.
struct AnimationTrack {
    Handle<Node> target;
    AnimatedProperty property = AnimatedProperty::Scale;
    std::optional<Vec4> from; // Absent: the value that it has when the track begins.
    Vec4 to;
    float delay = 0;
    float time = 0;
    Ease ease = Ease::Linear;
    bool pingPong = false; // There and back, each in `time`.

    float End() const { return delay + (pingPong ? 2 * time : time); }
};

struct AnimationEvent {
    std::string name;
    float time = 0;
};

// A named piece of animation of an `Animator`, and the rule for entering it.
struct AnimationState {
    std::string name;
    std::vector<AnimationTrack> tracks;
    std::vector<AnimationEvent> events;
    float length = 0; // Seconds; it is at least as long as its tracks and events.
    bool loops = false;
    std::string next; // Entered when this one ends.

    // It is entered when this flag changes to `flagValue`. With `sources` it is entered whenever the flag has that
    // value and one of those states is the current one, and only then.
    std::string flag;
    bool flagValue = true;
    std::vector<std::string> sources;

    // From a <State> element on `node`.
    static AnimationState Read(const Attributes& attributes, Node& node);
};

} // namespace orvane
