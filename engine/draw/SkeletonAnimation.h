#pragma once

#include "engine/base/Geometry.h"

#include <span>
#include <string>
#include <vector>

namespace orvane {

// How far a bone is from its place in the setup pose.
struct BonePose {
    float rotation = 0; // Degrees, counter-clockwise.
    Vec2 offset;
    Vec2 scale{1, 1};

    void Add(const BonePose& other, float amount);
};

struct SkeletonEvent {
    std::string name;
    float time = 0; // Seconds into its animation.
    std::string text;
    int number = 0;
    float value = 0;
};

// A figure's movement: it passes from key pose to key pose, while waves swing single bones on top.
struct SkeletonAnimation {
    enum class Ease { Smooth, Linear, In, Out, Step };

    struct Swap {
        int slot;
        int picture; // -1 hides the slot.
    };
    struct Key {
        float time = 0;
        Ease ease = Ease::Smooth;    // Of the way to this key.
        std::vector<BonePose> bones; // One for each bone.
        std::vector<Swap> swaps;     // They hold until the next key.
    };
    struct Wave {
        int bone;
        BonePose swing;   // At its crest.
        float cycles = 1; // In one pass of the animation.
        float lag = 0;    // A share of a cycle.
        float spin = 0;   // Degrees that it turns evenly in one pass.
    };

    // Adds its pose at that time to `bones`, and puts its pictures into the slots. Before the first key it comes from
    // the setup pose; after the last it holds that one.
    void Apply(float time, std::span<BonePose> bones, std::span<int> shown) const;

    std::string name;
    float duration = 0;
    std::vector<Key> keys; // These two in the order of their times.
    std::vector<SkeletonEvent> events;
    std::vector<Wave> waves;
};

} // namespace orvane
