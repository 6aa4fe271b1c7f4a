#pragma once

#include "engine/base/Shared.h"
#include "game/battle/rules/BattleTypes.h"

#include <array>

namespace orvane {

class CharacterData;
class EnhanceList;

// A unit's values for one battle: its character's, with all that lasts the whole battle counted in. Rates are
// fractions: 1.2 is 120 %.
struct BattleUnitParameter {
    template <class T> struct ByElement {
        T& operator[](BattleElement element) { return values[static_cast<int>(element)]; }
        T operator[](BattleElement element) const { return values[static_cast<int>(element)]; }
        std::array<T, static_cast<int>(BattleElement::Num)> values{};
    };

    int hp = 0;
    int attack = 0;
    int defence = 0;
    int speed = 0;
    float cureRate = 1;
    float criticalRate = 0.05f;
    float criticalDamageRate = 1.5f;
    float hitRate = 1;
    float avoidRate = 0;
    ByElement<float> elementAttackRate;
    ByElement<float> elementAlleviateRate;
    ByElement<int> elementAttackAdd;
    ByElement<int> elementAttackSub;
};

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
