#pragma once

#include "engine/draw/SkeletonAnimation.h"
#include "engine/draw/Sprite.h"

#include <expected>
#include <memory>
#include <string>
#include <vector>

namespace orvane {

struct AssetFile;

// What all figures of one kind share: bones, slots, skins and animations. docs/content/motion.md describes the format.
struct SkeletonData {
    static constexpr std::string_view extension = ".skeleton";

    struct Bone {
        std::string name;
        int parent = -1; // Always an earlier bone.
        Vec2 position;   // In the setup pose, from the figure's origin.
    };
    // A place in the figure's draw order that shows one picture, or none.
    struct Slot {
        std::string name;
        int bone = 0;
        int picture = -1;
    };
    struct Picture {
        SpritePtr sprite;
        Vec2 corner; // The sprite's upper left one, in the setup pose, from the figure's origin.
    };
    // Every skin has all the figure's pictures, under the same numbers.
    struct Skin {
        std::string name;
        std::vector<Picture> pictures;
    };

    // An error names the file and the place. Sprites are sought in the file's own archive, then in the open ones.
    static std::expected<std::shared_ptr<const SkeletonData>, std::string> Decode(const AssetFile& file);

    // Null when there is none of that name.
    const SkeletonAnimation* FindAnimation(std::string_view name) const;
    const Skin* FindSkin(std::string_view name) const;

    std::vector<Bone> bones;
    std::vector<Slot> slots; // From back to front.
    std::vector<Skin> skins; // The first is "default".
    std::vector<SkeletonAnimation> animations;
};

} // namespace orvane
