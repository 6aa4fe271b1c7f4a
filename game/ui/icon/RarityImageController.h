#pragma once

#include "engine/scene/Component.h"

#include <string_view>

namespace orvane {

// A row of stars of any length: the parts "Rarity1", "Rarity2" and so on.
class RarityImageController : public Component {
public:
    void Initialize(int rarity) { ShowStars(GetNode(), "Rarity", rarity); }

    // Of the parts below `root` that are named `prefix` and a number from 1 on, shows the first `count`.
    static void ShowStars(const Node& root, std::string_view prefix, int count);
};

} // namespace orvane
