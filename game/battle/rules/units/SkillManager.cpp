/*
 * Translates buff and debuff codes into the parameters they change and wraps them in an `Enhance`.
 * Records and custom buffs go through the table by their code, while items, stamps and yells name
 * their parameter directly. The results carry no start time yet; `EnhanceList::Add` sets it.
 */
#include "game/battle/rules/units/SkillManager.h"

#include "game/server/CommonConstant.h"
#include "game/server/records/MasterTables.h"

#include <map>

namespace orvane {
namespace {

using enum EnhanceParameter::ParameterType;
using Buff = CommonConstant::BUFF_TYPE;
using Debuff = CommonConstant::DEBUFF_TYPE;

constexpr int debuffKind = 2;

// A code with several parameters gives each of them the full value. Buffs and debuffs share the
// parameters and differ by sign alone, so they offset each other in a sum. A code must appear
// once, as the map keeps just one entry for each key. The table is built during static
// initialization, so another file's static initializer must not rely on it.
const std::map<int, std::vector<EnhanceParameter::ParameterType>> parametersOfCode{
    {Buff::UP_PERCENT_HP, {HpRatio}},
    {Buff::UP_PERCENT_ATK, {AttackRatio}},
    {Buff::UP_PERCENT_DEF, {DefenceRatio}},
    {Buff::UP_PERCENT_SPD, {SpeedRatio}},
    {Buff::UP_PERCENT_ATK_SPD, {AttackRatio, SpeedRatio}},
    {Buff::UP_PERCENT_ATK_DEF, {AttackRatio, DefenceRatio}},
    {Buff::UP_PERCENT_SPD_DEF, {SpeedRatio, DefenceRatio}},
    {Buff::UP_PERCENT_ATK_SPD_DEF, {AttackRatio, DefenceRatio, SpeedRatio}},
    {Buff::UP_VALUE_HP, {HpAdd}},
    {Buff::UP_VALUE_ATK, {AttackAdd}},
    {Buff::UP_VALUE_DEF, {DefenceAdd}},
    {Buff::UP_VALUE_SPD, {SpeedAdd}},
    {Buff::UP_VALUE_ATK_HP, {AttackAdd, HpAdd}},
    {Buff::UP_VALUE_SPD_HP, {SpeedAdd, HpAdd}},
    {Buff::UP_VALUE_ATK_SPD_HP, {AttackAdd, SpeedAdd, HpAdd}},
    {Buff::UP_PERCENT_DAMAGE_FIRE, {ElementDamageFire}},
    {Buff::UP_PERCENT_DAMAGE_WATER, {ElementDamageWater}},
    {Buff::UP_PERCENT_DAMAGE_WIND, {ElementDamageWind}},
    {Buff::UP_PERCENT_DAMAGE_LIGHT, {ElementDamageLight}},
    {Buff::UP_PERCENT_DAMAGE_DARK, {ElementDamageDark}},
    {Buff::UP_PERCENT_CRITICAL_RATE, {CriticalRate}},
    {Buff::UP_PERCENT_CRITICAL_DAMAGE_MAG, {CriticalDamageRate}},
    {Buff::UP_PERCENT_HIT_RATE, {HitRatio}},
    {Buff::UP_PERCENT_AVOID_RATE, {AvoidRate}},
    {Buff::UP_PERCENT_RECOVERY_HP, {CureRatio}},
    {Buff::TAKE_DOWN_PERCENT_DAMAGE_FIRE, {ElementAlleviateFire}},
    {Buff::TAKE_DOWN_PERCENT_DAMAGE_WATER, {ElementAlleviateWater}},
    {Buff::TAKE_DOWN_PERCENT_DAMAGE_WIND, {ElementAlleviateWind}},
    {Buff::TAKE_DOWN_PERCENT_DAMAGE_LIGHT, {ElementAlleviateLight}},
    {Buff::TAKE_DOWN_PERCENT_DAMAGE_DARK, {ElementAlleviateDark}},
    {Buff::DAMAGE_UP_ATK_FIRE, {ElementFixedDamageFire}},
    {Buff::DAMAGE_UP_ATK_WATER, {ElementFixedDamageWater}},
    {Buff::DAMAGE_UP_ATK_WIND, {ElementFixedDamageWind}},
    {Buff::DAMAGE_UP_ATK_LIGHT, {ElementFixedDamageLight}},
    {Buff::DAMAGE_UP_ATK_DARK, {ElementFixedDamageDark}},
    {Buff::TAKE_DOWN_DAMAGE_VALUE_FIRE, {ElementFixedAlleviateFire}},
    {Buff::TAKE_DOWN_DAMAGE_VALUE_WATER, {ElementFixedAlleviateWater}},
    {Buff::TAKE_DOWN_DAMAGE_VALUE_WIND, {ElementFixedAlleviateWind}},
    {Buff::TAKE_DOWN_DAMAGE_VALUE_LIGHT, {ElementFixedAlleviateLight}},
    {Buff::TAKE_DOWN_DAMAGE_VALUE_DARK, {ElementFixedAlleviateDark}},
    {Buff::ACTION_ORDER_VALUE_ADD, {ActionOrderValue}},
    {Debuff::DOWN_PERCENT_ATK, {AttackRatio}},
    {Debuff::DOWN_PERCENT_SPD, {SpeedRatio}},
    {Debuff::DOWN_PERCENT_DEF, {DefenceRatio}},
    {Debuff::DOWN_PERCENT_ATK_SPD, {AttackRatio, SpeedRatio}},
    {Debuff::DOWN_PERCENT_ATK_DEF, {AttackRatio, DefenceRatio}},
    {Debuff::DOWN_PERCENT_SPD_DEF, {SpeedRatio, DefenceRatio}},
    {Debuff::DOWN_PERCENT_ATK_SPD_DEF, {AttackRatio, SpeedRatio, DefenceRatio}},
    {Debuff::DOWN_PERCENT_DAMAGE_FIRE, {ElementDamageFire}},
    {Debuff::DOWN_PERCENT_DAMAGE_WATER, {ElementDamageWater}},
    {Debuff::DOWN_PERCENT_DAMAGE_WIND, {ElementDamageWind}},
    {Debuff::DOWN_PERCENT_DAMAGE_LIGHT, {ElementDamageLight}},
    {Debuff::DOWN_PERCENT_DAMAGE_DARK, {ElementDamageDark}},
    {Debuff::DOWN_PERCENT_CRITICAL_RATE, {CriticalRate}},
    {Debuff::DOWN_PERCENT_CRITICAL_DAMAGE_MAG, {CriticalDamageRate}},
    {Debuff::DOWN_PERCENT_HIT_RATE, {HitRatio}},
    {Debuff::DOWN_PERCENT_AVOID_RATE, {AvoidRate}},
    {Debuff::DOWN_PERCENT_RECOVERY_HP, {CureRatio}},
};

} // namespace

// A value of 20 under `DOWN_PERCENT_ATK_SPD` gives `AttackRatio` -20 and `SpeedRatio` -20. An
// unknown code gives an empty list, and the enhance made from it is still held but changes no sum.
std::vector<EnhanceParameter> SkillManager::GetTargetParameter(int code, int value) {
    const auto found = parametersOfCode.find(code);
    if (found == parametersOfCode.end()) return {};
    // The sign rests on the numbering: every code from `DOWN_PERCENT_ATK` upwards is negated. A
    // new buff code must therefore lie below it, and a new debuff code at or above it.
    const float sign = code >= Debuff::DOWN_PERCENT_ATK ? -1 : 1;
    std::vector<EnhanceParameter> parameters;
    for (const auto type : found->second) parameters.push_back({type, sign * static_cast<float>(value)});
    return parameters;
}

// The record's `kind` sets only the debuff flag; the sign of the values still comes from its
// `type`.
Enhance SkillManager::CreateBuffEnhance(const api::CacheMasterBuff& buff, Enhance::SourceType source) {
    return CreateCustomBuff(buff.type, buff.value, source, buff.kind == debuffKind);
}

// `isDebuff` does not alter the values. It decides whether `RemoveBattleBuffs` counts the enhance
// among the debuffs or the buffs, so it should agree with the code.
Enhance SkillManager::CreateCustomBuff(int code, int value, Enhance::SourceType source, bool isDebuff) {
    return {code, source, GetTargetParameter(code, value), isDebuff};
}

// All of these share `mapEnhanceType`, so `EnhanceList` tells timed ones apart by their parameter:
// one for speed leaves one for attack alone, but refreshes another for speed. The value keeps its
// sign, and the enhance counts as a buff.
Enhance SkillManager::CreateMapEnhance(EnhanceParameter::ParameterType type, int value, Enhance::SourceType source) {
    return {mapEnhanceType, source, {{type, static_cast<float>(value)}}};
}

} // namespace orvane
