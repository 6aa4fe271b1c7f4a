#pragma once

#include "game/battle/rules/BattleTypes.h"

#include <array>

namespace orvane {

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

} // namespace orvane
