#pragma once

#include "game/battle/rules/BattleTypes.h"

#include <span>

namespace orvane {

class UnitBase;
struct BattleUnitParameter;

// The formulas of a battle. They count in 32-bit floats in the order written: in double, or regrouped, some results
// come out one lower. They keep no state, and draw from `Random`.
class BattleRule {
public:
    static constexpr int BattleFrameRate = 30;
    static constexpr float FrameTime = 1.f / BattleFrameRate;

    // What a unit's action value gains in a tick, before the gear's factor, and what it restarts from.
    static float GetActionOrderAddValue(const UnitBase& unit);
    static float GetActionOrderCorrectionValue(const UnitBase& unit);

    static bool HitJudge(float baseRate, const BattleUnitParameter& attacker, const BattleUnitParameter& target);
    static float GetCriticalRate(float baseRate, const BattleUnitParameter& attacker);

    // Each is at least 1. `critical` is a factor; `members` are in the order chosen.
    static int GetDamage(float baseRate, const UnitBase& attacker, const UnitBase& target, float critical);
    static int GetClockBreakDamage(std::span<const UnitBase* const> members, const UnitBase& target);

    // What timed buffs and the gear ability add to a unit's values for one element.
    static float GetElementDamageRate(const UnitBase& unit, BattleElement element);
    static float GetElementAlleviateRate(const UnitBase& unit, BattleElement element);
    static float GetElementFixedDamage(const UnitBase& unit, BattleElement element);
    static float GetElementFixedAlleviate(const UnitBase& unit, BattleElement element);
    // 1 when the attacker has the advantage, -1 when the target has, else 0.
    static int ElementComp(BattleElement attacker, BattleElement target);

    static float GetCure(int value, const UnitBase& performer);
    static int GetFixedCure(int value, const UnitBase& performer);

    // More than all of a side's HP.
    static bool JudgeOverkill(int damage, int totalHp);

    // No caller yet, so a change here changes no battle. See `GetCriticalRate`, `GetDamage` and the above.
    static bool CriticalJudge(float baseRate, const BattleUnitParameter* attacker);
    static int GetFixedDamage(int baseDamage, const UnitBase& attacker, const UnitBase& target, int critical);
    static bool JudgeOverkill(int damage, const UnitBase& target); // More than a fifth of the target's HP.

    // Drops the fraction. Whatever the tables hold, the result and sums of two stay within an `int`.
    static int ToInt(double value);
};

} // namespace orvane
