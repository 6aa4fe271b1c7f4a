#pragma once

#include "engine/scene/Part.h"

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

} // namespace orvane
