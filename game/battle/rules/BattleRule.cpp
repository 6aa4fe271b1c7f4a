/*
 * Works out turn order, hits, damage and cures from the units' values and the bonuses in their
 * `enhances`. Damage goes through shared helpers: `Buffed` for attack and defence, `ElementSum`
 * for bonuses to an element, `ElementRate` for the advantage, `Spread` for the random part and
 * `AtLeastOne` for the final rounding. Which sources of a bonus count differs from formula to
 * formula, so a change to a helper reaches several of them. No unit is changed, but two calls with
 * the same units may differ through the random draws.
 */
#include "game/battle/rules/BattleRule.h"

#include "engine/base/Random.h"
#include "game/battle/rules/units/UnitBase.h"

#include <algorithm>
#include <cmath>

namespace orvane {
namespace {

using Source = Enhance::SourceType;
using Type = EnhanceParameter::ParameterType;
using ElementTypes = EnhanceParameter::ElementTypes;

// What the attacker's element adds to its damage, as a fraction.
float ElementRate(BattleElement attacker, BattleElement target) {
    using enum BattleElement;
    // Fire beats Wind, Wind beats Water and Water beats Fire. Light and Dark beat each other.
    const auto beats = [](BattleElement winner, BattleElement loser) {
        return (winner == Fire && loser == Wind) || (winner == Wind && loser == Water) ||
               (winner == Water && loser == Fire) || (winner == Light && loser == Dark) ||
               (winner == Dark && loser == Light);
    };
    // Fire on Wind gives 0.5 and Wind on Fire -0.5. The attacker's advantage is tested first, so
    // Light and Dark get 0.5 both ways. Equal elements give 0.
    return beats(attacker, target) ? 0.5f : beats(target, attacker) ? -0.5f : 0;
}

// Counts bonuses from `BattleEffect` alone, while the list given to `GetValue` in `SpeedBonus`
// names the sources to leave out.
float Timed(const UnitBase& unit, Type type) {
    return unit.enhances.GetValueRefine(type, Source::BattleEffect);
}

// A unit's own speed counts only through its bonuses. Those of items count too; timed ones and the gear's do not.
float SpeedBonus(const UnitBase& unit) {
    const float ratio = unit.enhances.GetValue(Type::SpeedRatio, {Source::BattleEffect, Source::GearAbility});
    const float add = unit.enhances.GetValue(Type::SpeedAdd, {Source::BattleEffect, Source::GearAbility});
    // With a ratio of 10, an addition of 5 and a speed of 200 this is 5 + 0.1 * 200 = 25. Without
    // bonuses it is 0, however fast the unit.
    return add + ratio / 100 * static_cast<float>(unit.status.parameter.speed);
}

// An attack or defence value with the timed buffs on it.
float Buffed(const UnitBase& unit, int base, Type ratio, Type add) {
    const auto value = static_cast<float>(base);
    // Only the flat bonus loses its fraction. A base of 1000 with a ratio of 15 and an addition of
    // 20.7 gives 20 + 1150 = 1170.
    return std::trunc(Timed(unit, add)) + (value + Timed(unit, ratio) / 100 * value);
}

// `kind` picks which of the element's parameter types to read. `divisor` is 100 for percentages,
// which become fractions, and 1 for points. An element without types adds nothing.
float ElementSum(const UnitBase& unit, BattleElement element, Type ElementTypes::* kind, float divisor) {
    const auto types = EnhanceParameter::Of(element);
    if (!types) return 0;
    const Type type = (*types).*kind;
    return Timed(unit, type) / divisor + unit.enhances.GetValueRefine(type, Source::GearAbility) / divisor;
}

float Spread() {
    return Random::Range(0.9f, 1.1f);
}

// Rounds up, so 12.01 becomes 13. Zero, negative and NaN damage all end as 1.
int AtLeastOne(float damage) {
    return std::max(BattleRule::ToInt(std::ceil(damage)), 1);
}

} // namespace

float BattleRule::GetActionOrderAddValue(const UnitBase& unit) {
    // The 2 keeps a unit without bonuses moving; a bonus of 30 makes it 3.
    return SpeedBonus(unit) / 30 + 2;
}

float BattleRule::GetActionOrderCorrectionValue(const UnitBase& unit) {
    return SpeedBonus(unit) / 10;
}

bool BattleRule::HitJudge(float baseRate, const BattleUnitParameter& attacker, const BattleUnitParameter& target) {
    // Rates of 0.1 and 0.9 against an avoidance of 0.2 leave a chance of 0.8. The comparison is
    // strict, so a chance of 0 or less cannot hit.
    return attacker.hitRate + baseRate - target.avoidRate > Random::Range(0.f, 1.f);
}

float BattleRule::GetCriticalRate(float baseRate, const BattleUnitParameter& attacker) {
    return attacker.criticalRate + baseRate;
}

bool BattleRule::CriticalJudge(float baseRate, const BattleUnitParameter* attacker) {
    // Without an attacker the base rate decides alone.
    return (attacker ? attacker->criticalRate : 0) + baseRate > Random::Range(0.f, 1.f);
}

int BattleRule::GetDamage(float baseRate, const UnitBase& attacker, const UnitBase& target, float critical) {
    const BattleUnitParameter& own = attacker.status.parameter;
    const BattleUnitParameter& other = target.status.parameter;
    const BattleElement element = attacker.Element();

    // The floor of 1 keeps a defence brought down to zero or below from dividing by zero or
    // turning the sign.
    const float power = Buffed(attacker, own.attack, Type::AttackRatio, Type::AttackAdd) /
                        std::max(Buffed(target, other.defence, Type::DefenceRatio, Type::DefenceAdd), 1.f);
    const float elementRate = own.elementAttackRate[element] - other.elementAlleviateRate[element] + 1 +
                              GetElementDamageRate(attacker, element) - GetElementAlleviateRate(target, element);
    const float elementTable = ElementRate(element, target.Element()) + 1;
    // Fixed points join after the scaling, so neither the critical factor, the elements' advantage
    // nor the spread touches them.
    const float fixed = GetElementFixedDamage(attacker, element) +
                        static_cast<float>(own.elementAttackAdd[element] - other.elementAttackSub[element]) -
                        GetElementFixedAlleviate(target, element);
    // With a power of 2, a base rate of 1, a critical factor of 1.5, an element rate of 1 and the
    // advantage at 1.5, this is 900 before the spread, and 810 to 990 after it.
    const float scaled = power * baseRate * 200 * critical * elementRate * elementTable * Spread();
    // The damage ratio multiplies the fixed points too: a ratio of 10 turns 900 + 50 into 1045.
    return AtLeastOne((attacker.enhances.GetValue(Type::DamageRatio) / 100 + 1) * (scaled + fixed));
}

int BattleRule::GetFixedDamage(int baseDamage, const UnitBase& attacker, const UnitBase& target, int critical) {
    const BattleUnitParameter& own = attacker.status.parameter;
    const BattleUnitParameter& other = target.status.parameter;
    const BattleElement element = attacker.Element();

    const float base = static_cast<float>(baseDamage) +
                       static_cast<float>(own.elementAttackAdd[element] - other.elementAttackSub[element]);
    const float rate = own.elementAttackRate[element] - other.elementAlleviateRate[element];
    const float damage = static_cast<float>(critical) * (base * (rate * ElementRate(element, target.Element()) + 1));
    // Only the `MapEnhance` part of the damage ratio counts here, unlike in `GetDamage`.
    return AtLeastOne((attacker.enhances.GetValueRefine(Type::DamageRatio, Source::MapEnhance) / 100 + 1) * damage);
}

int BattleRule::GetClockBreakDamage(std::span<const UnitBase* const> members, const UnitBase& target) {
    // Also guards `front()` below, which needs at least one member.
    if (members.empty()) return 1;
    float attack = 0;
    float chain = 0;
    for (std::size_t place = 0; place < members.size(); ++place) {
        attack += static_cast<float>(members[place]->status.parameter.attack);
        // Each neighbouring pair adds 1, or 2 when the earlier member's element beats the later
        // one's. Fire, Wind, Fire gives 2 + 1 = 3 and so a factor of 1.75; the order chosen
        // matters.
        if (place > 0) chain += ElementComp(members[place - 1]->Element(), members[place]->Element()) > 0 ? 2 : 1;
    }
    // Only the first member's element is weighed against the target.
    const float factor = ElementRate(members.front()->Element(), target.Element()) + 1;
    return AtLeastOne(attack * 0.5f * (chain * 0.25f + 1) * factor * Spread());
}

float BattleRule::GetElementDamageRate(const UnitBase& unit, BattleElement element) {
    return ElementSum(unit, element, &ElementTypes::damage, 100);
}

float BattleRule::GetElementAlleviateRate(const UnitBase& unit, BattleElement element) {
    return ElementSum(unit, element, &ElementTypes::alleviate, 100);
}

float BattleRule::GetElementFixedDamage(const UnitBase& unit, BattleElement element) {
    return ElementSum(unit, element, &ElementTypes::fixedDamage, 1);
}

float BattleRule::GetElementFixedAlleviate(const UnitBase& unit, BattleElement element) {
    return ElementSum(unit, element, &ElementTypes::fixedAlleviate, 1);
}

int BattleRule::ElementComp(BattleElement attacker, BattleElement target) {
    const float rate = ElementRate(attacker, target);
    return rate > 0 ? 1 : rate < 0 ? -1 : 0;
}

float BattleRule::GetCure(int value, const UnitBase& performer) {
    // A value of 200 with a cure rate of 0.1 and a timed ratio of 20 gives about 260. The fraction
    // stays for the caller; `GetFixedCure` rounds it up, without a minimum of 1.
    return static_cast<float>(value) *
           (performer.status.parameter.cureRate + 1 + Timed(performer, Type::CureRatio) / 100);
}

int BattleRule::GetFixedCure(int value, const UnitBase& performer) {
    return ToInt(std::ceil(GetCure(value, performer)));
}

bool BattleRule::JudgeOverkill(int damage, const UnitBase& target) {
    // The division drops the remainder: at 104 HP the bound is 20, so 21 is enough.
    return damage > target.status.characterHp / 5;
}

bool BattleRule::JudgeOverkill(int damage, int totalHp) {
    // With HP of zero or more the first test decides: at 500 HP, 501 passes and 500 does not.
    return damage > totalHp && damage > totalHp / 5;
}

int BattleRule::ToInt(double value) {
    constexpr double limit = 1e9;
    // NaN is caught first because `clamp` would let it through, and casting it or a value outside
    // the range of `int` is undefined.
    return std::isnan(value) ? 0 : static_cast<int>(std::clamp(value, -limit, limit));
}

} // namespace orvane
