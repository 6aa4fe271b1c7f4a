#pragma once

#include "game/battle/rules/BattleTypes.h"

#include <optional>
#include <vector>

namespace orvane {

// One value that an enhance changes. Ratios and rates are whole percents.
struct EnhanceParameter {
    // clang-format off
    enum class ParameterType {
        HpRatio, AttackRatio, DefenceRatio, SpeedRatio, HpAdd, AttackAdd, DefenceAdd, SpeedAdd,
        HitRatio, AvoidRate, CriticalDamageRate, CriticalRate, CureRatio,
        ElementAlleviateFire, ElementAlleviateWater, ElementAlleviateWind, ElementAlleviateDark, ElementAlleviateLight,
        ElementDamageFire, ElementDamageWater, ElementDamageWind, ElementDamageLight, ElementDamageDark,
        ElementFixedAlleviateFire, ElementFixedAlleviateWater, ElementFixedAlleviateWind, ElementFixedAlleviateLight,
        ElementFixedAlleviateDark,
        ElementFixedDamageFire, ElementFixedDamageWater, ElementFixedDamageWind, ElementFixedDamageLight,
        ElementFixedDamageDark,
        DamageRatio, ActionOrderValue,
    };
    // clang-format on

    // The four that belong to one element.
    struct ElementTypes {
        ParameterType damage, alleviate, fixedDamage, fixedAlleviate;
    };
    // None for an element other than the five.
    static std::optional<ElementTypes> Of(BattleElement element);

    ParameterType parameter;
    float value = 0;

    bool operator==(const EnhanceParameter&) const = default;
};

// A buff, a debuff or a lasting bonus.
struct Enhance {
    enum class SourceType {
        GearAbility, // Until the mode changes.
        EnemyGearAbility,
        LeaderSkill,
        CharacterSkill,
        EquipmentSkill,
        MapEnhance, // An item.
        StageEnhance,
        BattleEffect, // Of special attacks and support actions; timed.
        StampEnhance, // Of stamps and yells; timed.
    };

    int type = 0; // A `CommonConstant::BUFF_TYPE` or `DEBUFF_TYPE`.
    SourceType source = SourceType::BattleEffect;
    std::vector<EnhanceParameter> parameters;
    bool isDebuff = false;
    double time = 0; // When it was given, on its holder's clock.
};

} // namespace orvane
