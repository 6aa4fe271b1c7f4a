#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Part.h"

#include <string_view>

namespace orvane {

// The three frames of a character's card, of which it wears the one of its rarity. For a struct of parts.
struct RarityFrames {
    RarityFrames() : RarityFrames(Presence::Required) {}
    explicit RarityFrames(Presence presence)
        : silver("FrameR", presence), gold("FrameSR", presence), prism("FrameSSR", presence) {}

    void Show(int rarity) const {
        silver.SetActive(rarity >= 1 && rarity <= 3);
        gold.SetActive(rarity == 4);
        prism.SetActive(rarity == 5);
    }

    Part<Node> silver;
    Part<Node> gold;
    Part<Node> prism;
};

// A row of stars of any length: the parts "Rarity1", "Rarity2" and so on.
class RarityImageController : public Component {
public:
    void Initialize(int rarity) { ShowStars(GetNode(), "Rarity", rarity); }

    // Of the parts below `root` that are named `prefix` and a number from 1 on, shows the first `count`.
    static void ShowStars(const Node& root, std::string_view prefix, int count);
};

// A character's weapon mark on the round of its attribute: the parts "WeaponPictoIcon" and "AttributeWeaponIcon".
class AttributeAndWeaponIconController : public Component {
public:
    void SetAttributeAndWeaponTypeIconImage(int attribute, int weaponCategory);
};

// The sign of what a support does. It lies on an image.
class SupportActionIconController : public Component {
public:
    // A `CommonConstant::SUPPORT_ACTION_TYPE`; any other value shows nothing.
    void SetSupportActionIcon(int type);
};

} // namespace orvane
