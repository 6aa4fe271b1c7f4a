#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/server/CommonConstant.h"

#include <array>

namespace orvane {

class CharacterIconFrame;
struct Party;

// The box of a member or a guardian on a party's card: the icon, the level and one or two values.
struct UnitInfo {
    explicit UnitInfo(const std::string& box);

    // Gives the icon, still empty, for the caller to fill. Level 0 is an empty place. A guardian has its shield for
    // `attack`, and no speed.
    CharacterIconFrame& Show(int level, int attack, int speed = 0) const;

    Part<Node> icon;
    Part<Node> values;
    Part<Text> levelText;
    Part<Text> attackText;
    Part<Text> speedText;
};

// The card of a party: its name, totals and leader skill, and seven boxes. The icon frames' archive must be loaded.
struct PartyCard {
    static constexpr int groupSize = CommonConstant::PARTY_MAIN_CHARACTER_MAX; // The supports are as many.

    // One of the player's own.
    void Show(const Party& party) const;
    // The head alone, above empty boxes.
    void ShowHead(int partyNo, int totalAttack, int totalHp, std::string_view leaderSkillText) const;

    Part<Text> name{"NameText"};
    Part<Text> attack{"Totals/AttackValue"};
    Part<Text> hp{"Totals/HpValue"};
    Part<Text> leaderSkill{"LeaderSkillText"};
    std::array<UnitInfo, groupSize> mainBoxes{UnitInfo("UnitInfo1"), UnitInfo("UnitInfo2"), UnitInfo("UnitInfo3")};
    std::array<UnitInfo, groupSize> supportBoxes{UnitInfo("UnitInfo4"), UnitInfo("UnitInfo5"), UnitInfo("UnitInfo6")};
    UnitInfo guardianBox{"UnitInfo7"};
};

} // namespace orvane
