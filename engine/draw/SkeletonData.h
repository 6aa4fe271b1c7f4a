#pragma once

#include "engine/base/Geometry.h"

#include <expected>
#include <memory>
#include <string>
#include <vector>

namespace orvane {

// How far a bone is from its place in the setup pose.
struct BonePose {
    float rotation = 0; // Degrees, counter-clockwise.
    Vec2 offset;
    Vec2 scale{1, 1};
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

    std::string name;
    float duration = 0;
    std::vector<Key> keys; // These two in the order of their times.
    std::vector<SkeletonEvent> events;
    std::vector<Wave> waves;
};

// What all figures of one kind share: bones, slots, skins and animations. docs/content.md describes the format.
struct SkeletonData {
    static constexpr std::string_view extension = ".skeleton";

    struct Bone {
        std::string name;
        int parent = -1; // Always an earlier bone.
        Vec2 position;   // From its parent.
    };
    // A place in the figure's draw order that shows one picture, or none.
    struct Slot {
        std::string name;
        int bone = 0;
        int picture = -1;
    };
    // What a skin puts in for a picture.
    struct Attachment {
        int picture;
        std::string sprite;
        Vec2 corner; // The sprite's upper left one, in the setup pose, from the figure's origin.
    };
    struct Skin {
        std::string name;
        std::vector<Attachment> attachments;
    };

    // `file` is for messages; an error names it and the place.
    static std::expected<std::shared_ptr<const SkeletonData>, std::string> Parse(std::string_view json,
                                                                                 std::string_view file);
    template <class File> static auto Decode(const File& file) { return Parse(file.bytes, file.path); }

    // Null when there is none of that name.
    const SkeletonAnimation* FindAnimation(std::string_view name) const;
    const Skin* FindSkin(std::string_view name) const;

    std::vector<Bone> bones;
    std::vector<Slot> slots; // From back to front.
    std::vector<Skin> skins; // The first is "default"; it fills in what another lacks.
    std::vector<SkeletonAnimation> animations;
};

} // namespace orvane
