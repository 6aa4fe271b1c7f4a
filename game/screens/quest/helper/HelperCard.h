#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"

namespace orvane {

namespace api {
struct HelperUserCharacter;
}

// A helper and its owner, as the list's rows, the confirmation and the map's dialogs show them.
struct HelperCard {
    // The icon frames and the character's icon archive must be loaded.
    void Show(const api::HelperUserCharacter& helper) const;

    Part<Node> icon{"HelperImage"};
    Part<Text> level{"LevelText"};
    Part<Text> owner{"HelperText"};
    Part<Text> rank{"RankText"};
    Part<Text> skill{"SkillText"};
};

// Who of the player and a helper's owner follows whom.
struct HelperFollowMarks {
    // A `FOLLOW_STATUS`; any other value leaves the marks as they are.
    void Show(int followCondition) const;

    Part<Node> follow{"Follow"};
    Part<Node> follower{"Follower"};
};

} // namespace orvane
