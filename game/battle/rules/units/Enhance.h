#pragma once

#include "game/battle/rules/BattleTypes.h"

#include <initializer_list>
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

// The enhances that one unit holds, with the clock by which the timed ones run out.
class EnhanceList {
public:
    using ParameterType = EnhanceParameter::ParameterType;
    using SourceType = Enhance::SourceType;

    // A timed one of a type that is held already refreshes that one and raises its values.
    void Add(Enhance enhance);
    void Update(float delta);
    // The first `count` buffs, or debuffs, of special attacks and support actions.
    void RemoveBattleBuffs(bool debuffs, int count);
    void RemoveSource(SourceType source);

    // Sums: over all but those sources, and over one alone. Timed buffs change attack, defence and speed by half at
    // most.
    float GetValue(ParameterType type, std::initializer_list<SourceType> exclusion = {}) const;
    float GetValueRefine(ParameterType type, SourceType source) const;

    const std::vector<Enhance>& All() const { return enhances; }
    // What a player is shown: those of special attacks and support actions.
    std::vector<Enhance> GetBattleBuff() const;
    // Grows whenever one comes or goes, so that a panel knows when to look again.
    int Revision() const { return revision; }
    // No caller yet. The distinct types of the same.
    std::vector<int> GetBattleBuffType() const;

private:
    std::vector<Enhance> enhances;
    double time = 0;
    int revision = 0;
};

} // namespace orvane
