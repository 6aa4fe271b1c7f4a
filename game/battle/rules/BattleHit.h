#pragma once

#include "game/battle/rules/BattleTypes.h"

namespace orvane {

class UnitBase;
struct Enhance;

// Something that has just happened to a unit: one number, with its effect and its sound.
struct BattleHit {
    enum class Kind {
        Damage,
        LateDamage,  // The enemies are beaten already, so that it is only heard.
        Invincible,  // The invincible time took it.
        Shield,      // The party's shield took all of it.
        ShieldBreak, // The shield took `value` and broke; a `Damage` with the rest follows at once.
        Heal,
        ItemHeal, // A number alone, without the effect.
        Buff,
        RemovalBuff,
        RemovalDebuff,
        Miss,
    };

    Kind kind;
    const UnitBase& target;
    int value = 0;
    BattleElement element = BattleElement::None;
    ElementRelation relation = ElementRelation::Normal;
    bool isCritical = false;
    bool isSmash = false;
    const Enhance* enhance = nullptr;   // Of a `Buff`.
    const UnitBase* attacker = nullptr; // None for a Clock Break or an item.
};

} // namespace orvane
