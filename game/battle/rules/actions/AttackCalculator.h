#pragma once

#include "game/battle/rules/actions/ActionData.h"

#include <string_view>

namespace orvane {

class BattleContainer;
class UnitBase;
struct ActionRow;

// Settles one action at the moment at which it is chosen: targets, misses, critical hits, amounts and buffs. It
// changes nobody's HP; it hands the hits to the performer, whose motion lands them.
class AttackCalculator {
public:
    // The amounts are shared out over the strikes of that motion.
    AttackCalculator(BattleContainer& battle, UnitBase& performer, std::string_view motion = {});

    ActionObserve NormalAttackCal(bool isSmash);
    // One row of a special attack.
    ActionObserve SpecialAttackCal(const ActionRow& row);
    // All rows of the performer's support action.
    ActionObserve SupportAttackCal();
    // The damage that a row would deal, without misses and critical hits. It changes nothing.
    int SpecialAttackExpected(const ActionRow& row) const;

private:
    void Resolve(const ActionRow& row);
    bool Attack(UnitBase& target, const ActionRow& row, bool isSmash = false);
    void Cure(const UnitBase& target, const ActionRow& row, BattleSide side);
    void ChangeBuffs(const UnitBase& target, const ActionRow& row);
    int HpBehind(const UnitBase& target) const;
    ActionObserve Conclude();

    BattleContainer& battle;
    UnitBase& performer;
    int strikes = 0;
    ActionObserve observe;
    bool hasMissed = false;
};

} // namespace orvane
