#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace orvane {

struct MotionEvent {
    float time = 0;   // Seconds into its motion.
    std::string text; // "attack", "effect", "se", "loopStart" or "loopEnd".
    int number = 0;   // Of the effect or the sound.
};

// The timing of one of a figure's animations, which is all that the rules need of it.
struct Motion {
    // How many times it strikes, and the frame of the first strike; -1 without one.
    int AttackCount() const;
    int FrameToAttack() const;

    std::string name;
    float duration = 0;              // Seconds.
    std::vector<MotionEvent> events; // In the order of their times.
};

// The motions of one figure.
struct MotionSet {
    // Of a `SkeletonData`, or whatever else has animations with events.
    static MotionSet Of(const auto& figure) {
        MotionSet set;
        for (const auto& animation : figure.animations) {
            Motion& motion = set.motions.emplace_back(animation.name, animation.duration);
            for (const auto& event : animation.events) motion.events.push_back({event.time, event.text, event.number});
        }
        return set;
    }
    // Those of an ordinary hero, for a unit without a figure.
    static MotionSet Standard();

    // Null when there is none of that name.
    const Motion* Find(std::string_view name) const;

    std::vector<Motion> motions;
};

} // namespace orvane
