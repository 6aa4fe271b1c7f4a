#pragma once

#include "engine/base/Shared.h"
#include "game/battle/rules/units/BattleUnitParameter.h"

namespace orvane {

class CharacterData;
class EnhanceList;

// Who a unit is, and its numbers.
class CharacterStatus {
public:
    static constexpr int baseHate = 100;

    CharacterStatus(int memberId, Shared<CharacterData> character, BattleSide side);

    // Works the battle values out from the character and its enhances, and fills the HP.
    void SetUp(const EnhanceList& enhances);
    // After an enemy has picked it.
    void DecHate();

    int memberId;
    Shared<CharacterData> character;
    BattleSide side;
    BattleElement element;
    BattleElement subElement;
    int characterHp; // Without any enhance; at least 1.
    BattleUnitParameter parameter;
    int hate = baseHate; // Its weight when an enemy picks a target.
    int nowHp = 0;       // Only a quest's enemies lose it; a party shares its HP.
};

} // namespace orvane
