#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"

namespace orvane {

namespace api {
struct HelperUserCharacter;
}

// A helper and its owner, as both the list's rows and the confirmation show them.
struct HelperCard {
    // The icon frames and the character's icon archive must be loaded.
    void Show(const api::HelperUserCharacter& helper) const;

    Part<Node> icon{"HelperImage"};
    Part<Text> level{"LevelText"};
    Part<Text> owner{"HelperText"};
    Part<Text> rank{"RankText"};
    Part<Text> skill{"SkillText"};
};

} // namespace orvane
