/*
 * Finds the units that an action reaches, for `AttackCalculator`. `OfRow` takes the side and type
 * from a row and filters the result, while `OfNormalAttack` goes straight to hate or the player's
 * tap. Single targets come from the tap, from hate, from a ranking by element and HP, or at
 * random. A draw by hate can lower the drawn unit's hate, depending on `purpose`, so asking twice
 * is not the same as asking once.
 */
#include "game/battle/rules/actions/TargetChoice.h"

#include "engine/base/Log.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/BattleRule.h"

namespace orvane {

using TargetSide = ActionRow::TargetSide;
using TargetType = ActionRow::TargetType;

UnitBase* TargetChoice::OfNormalAttack() const {
    if (performer.IsEnemy()) return ByHate();
    return battle.units.SelectTarget() ? battle.units.SelectTarget() : AnyEnemy();
}

BattleSide TargetChoice::SideOf(const ActionRow& row) const {
    switch (row.targetSide) {
    case TargetSide::All: return BattleSide::ALL;
    case TargetSide::Own:
    case TargetSide::Self: return performer.OwnSide();
    case TargetSide::Opposing: return performer.HostileSide();
    }
    // Reached by a number from the table that the enum does not have. An attack then goes to the
    // enemies, whoever performs it.
    return row.isSupport ? performer.HostileSide() : BattleSide::Enemy;
}

std::vector<UnitBase*> TargetChoice::OfRow(const ActionRow& row) const {
    std::vector<UnitBase*> targets;
    if (row.targetSide == TargetSide::Self)
        targets = {battle.units.GetUnit(performer.MemberId())};
    else if (row.targetType == TargetType::All)
        targets = battle.units.GetFighters(SideOf(row));
    else if (row.targetType == TargetType::Single || row.targetType == TargetType::Tapped)
        targets = {Single(row)};
    else
        Log::ErrorOnce(fmt::format("An action has the unknown target type {}.", static_cast<int>(row.targetType)));

    // The filter runs after the choice, so a single target that fails it is not replaced and the
    // list ends up empty. It also removes the null left by a choice that found nobody.
    std::erase_if(targets, [&](const UnitBase* unit) { return !unit || !unit->CheckTarget(row.targetAttribute, 0); });
    return targets;
}

UnitBase* TargetChoice::Single(const ActionRow& row) const {
    const BattleSide side = SideOf(row);
    // The tap is the player's: a defender who followed it would strike at its own party.
    if (row.targetType == TargetType::Tapped && battle.units.SelectTarget() && !performer.IsEnemy())
        return row.targetSide == TargetSide::Own ? battle.units.GetRandomUnit(side) : battle.units.SelectTarget();
    if (side == BattleSide::Enemy) return AnyEnemy();
    // Only attacks on the opposing party go by hate. Support actions draw at random, and so leave
    // hate as it is.
    if (side == BattleSide::Player && row.targetSide == TargetSide::Opposing && !row.isSupport) return ByHate();
    return battle.units.GetRandomUnit(side);
}

UnitBase* TargetChoice::AnyEnemy() const {
    // Aiming by element and HP needs both auto play and a setting of 1 or more; otherwise the
    // enemy is random.
    const bool aims = battle.run.IsAuto() && battle.run.AutoSetting().specialFrequencyType >= 1;
    return aims ? GetTarget(BattleSide::Enemy) : battle.units.GetRandomUnit(BattleSide::Enemy);
}

UnitBase* TargetChoice::ByHate() const {
    UnitBase* const target = battle.units.GetHateRandomUnit();
    // An estimate must not count as an attack, or `DefenderAI` would shift the hate just by
    // comparing its attacks.
    if (target && purpose == Purpose::Action) target->status.DecHate();
    return target;
}

UnitBase* TargetChoice::GetTarget(BattleSide side) const {
    const auto suits = [&](BattleElement own, const UnitBase& unit) {
        // Against enemies an element suits when it has the advantage; among the party, when it is
        // the same.
        return side == BattleSide::Enemy ? BattleRule::ElementComp(own, unit.Element()) > 0 : own == unit.Element();
    };
    const auto rank = [&](const UnitBase* unit) {
        const bool isPreferred = suits(performer.Element(), *unit) || suits(performer.status.subElement, *unit);
        // The smallest tuple wins, and false sorts before true: a preferred unit goes first
        // whatever its HP, which only decides between units alike in preference.
        return std::tuple(!isPreferred, unit->status.nowHp / unit->status.characterHp, unit->status.nowHp);
    };
    const auto best = [&](const auto& units) -> UnitBase* {
        // `std::ranges::min` must not be given an empty range, hence the null.
        return units.empty() ? nullptr : std::ranges::min(units, {}, rank);
    };
    return side == BattleSide::Enemy ? best(battle.units.GetEnemyUnit()) : best(battle.units.GetPlayerParty());
}

} // namespace orvane
