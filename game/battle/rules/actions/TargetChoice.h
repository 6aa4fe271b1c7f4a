#pragma once

#include "game/battle/rules/actions/ActionRow.h"

namespace orvane {

class BattleContainer;
class UnitBase;

// Finds whom one unit's action is aimed at.
class TargetChoice {
public:
    // A choice for an estimate changes nobody's hate.
    enum class Purpose { Action, Estimate };

    TargetChoice(BattleContainer& battle, UnitBase& performer, Purpose purpose = Purpose::Action)
        : battle(battle), performer(performer), purpose(purpose) {}

    // Null when there is nobody.
    UnitBase* OfNormalAttack() const;
    std::vector<UnitBase*> OfRow(const ActionRow& row) const;
    BattleSide SideOf(const ActionRow& row) const;

    // Auto play's aim: of the enemies who are weak to the performer, or else of all, the wounded one with the least HP.
    // On the party's side, those who share an element with the performer come first.
    UnitBase* GetTarget(BattleSide side) const;

private:
    UnitBase* Single(const ActionRow& row) const;
    UnitBase* AnyEnemy() const;
    UnitBase* ByHate() const;

    BattleContainer& battle;
    UnitBase& performer;
    Purpose purpose;
};

} // namespace orvane
