/*
 * Carries one fighter through its turns: `ActionWait` while it gains value, `InputWait` for a
 * party member's choice, `Action` while the motion plays, then back to `ActionWait`. The manager
 * calls `Gain` and, when that is true, `Action`; a party member also needs `SetAction`. Each
 * attack is reckoned by an `AttackCalculator` before `Perform` starts the motion, and the motion's
 * end callback, `ActionEnd`, sets up the next turn. Missing motions or master data lead to a
 * simpler attack, so that the turn still goes on.
 */
#include "game/battle/rules/actions/ActionOrder.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/BattleRule.h"
#include "game/battle/rules/actions/ActionRow.h"
#include "game/battle/rules/actions/AttackCalculator.h"
#include "game/battle/rules/actions/DefenderAI.h"
#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"

namespace orvane {
namespace {

constexpr int leastStartValue = 30;
constexpr int mostStartValue = 50;
constexpr int enemySpecialLevel = 1;
constexpr std::string_view normalMotion = "attack";

Shared<const SpecialAttackData> SpecialAttackOf(const UnitBase& unit, GearMode mode) {
    return unit.Character().GetSpecialAttack(static_cast<CommonConstant::BATTLE_MODE>(Gear::ModeToCommon(mode)));
}

// For one whose record names no motion.
std::string_view SpecialMotionOf(GearMode mode) {
    return mode == GearMode::Accel ? "special1" : mode == GearMode::Charge ? "special2" : "special3";
}

// Logs a missing motion and leaves the fallback to the caller.
bool HasMotion(const UnitBase& unit, std::string_view motion) {
    if (unit.motion.ExistAction(motion)) return true;
    Log::ErrorOnce(
        fmt::format("{}に{}というモーションはありません！！！データを見直して下さい", unit.Character().Name(), motion));
    return false;
}

void ReportUnknownSpecial(const UnitBase& unit) {
    Log::ErrorOnce(fmt::format("{} has a special attack that the master data lacks.", unit.Character().Name()));
}

} // namespace

void ActionOrder::BattleStart() {
    unit.CancelAction();
    // Units that have left the field keep their pose, and one already looping "wait" is not
    // started over.
    if (battle.units.GetUnit(unit.MemberId()) && (unit.motion.Name() != "wait" || !unit.motion.Loops()))
        unit.motion.SetAction("wait", true);
    status = ActionStatus::ActionWait;
    actionCount = 0;

    // Only party members bring an enhance bonus. A roll of 40 with a bonus of 10 and a correction
    // of 0 starts at 50.
    const float bonus = unit.IsEnemy() ? 0 : unit.enhances.GetValue(EnhanceParameter::ParameterType::ActionOrderValue);
    actionOrderValue = bonus + static_cast<float>(Random::Range(leastStartValue, mostStartValue + 1)) +
                       BattleRule::GetActionOrderCorrectionValue(unit);
}

bool ActionOrder::Gain() {
    // Escaping holds back the party alone, and the beaten state holds back the enemies alone.
    // Whoever is held back keeps the value gained so far.
    const bool isOutOfTheFight = unit.IsEnemy() ? battle.IsEnemyAbrogated() : battle.run.IsEscaping();
    if (status != ActionStatus::ActionWait || unit.status.nowHp < 1 || isOutOfTheFight) return false;
    actionOrderValue += BattleRule::GetActionOrderAddValue(unit) * battle.gear.GetAcceleration(unit.OwnSide());
    // The extra wait is looked up at each tick, so leaving Charge lowers the threshold at once.
    // With a `wait_add_time` of 20, a member in Charge needs 20 more than the interval.
    return actionOrderValue >= actionIntervalValue + static_cast<float>(GetSpecialAttackWait());
}

int ActionOrder::GetSpecialAttackWait() const {
    if (unit.IsEnemy() || battle.gear.GetMode() != GearMode::Charge) return 0;
    const auto special = SpecialAttackOf(unit, GearMode::Charge);
    return special && special->MasterData() ? special->MasterData()->wait_add_time : 0;
}

void ActionOrder::Action() {
    if (auto* enemy = dynamic_cast<EnemyUnit*>(&unit)) return EnemyTurn(*enemy);
    status = ActionStatus::InputWait;
    // Both are reset here because the manager measures the timeout and limits the auto draw with
    // them, turn by turn.
    waitedFor = 0;
    isAutoJudged = false;
    unit.motion.SetAction("standby");
}

void ActionOrder::EnemyTurn(EnemyUnit& enemy) {
    // A new number is fetched only when the last series is used up; `ActionEnd` counts it down
    // between the actions.
    if (actionCount < 1) actionCount = enemy.GetActionNum();
    const auto action = battle.IsPvPParty() ? DefenderAI(battle, enemy).Choose() : enemy.GetNextAction();
    // No action, or one with the id 0, means a plain normal attack and no warning from the party.
    if (!action || action->specialAttackId == 0) return NormalAttack(false);

    EnemySpecialAttack(*action);
    if (const UnitBase* warner = battle.units.GetRandomUnit(BattleSide::Player))
        battle.view.Spoke.Fire(*warner, VoiceSituation::EnemySign);
}

void ActionOrder::SetAction(ActionType type) {
    if (type == ActionType::ExAttack)
        SpecialAttack();
    else
        NormalAttack(false);
}

// That of the gear's mode. A member who has none makes a smash.
void ActionOrder::SpecialAttack() {
    const GearMode mode = battle.gear.GetMode();
    const auto special = SpecialAttackOf(unit, mode);
    // A smash replaces the special attack when the member has none for this mode, or when its
    // master record or detail rows are missing. Only the latter cases are logged, as having none
    // is no error in the data.
    if (!special || !special->MasterData() || special->Details().empty()) {
        if (special) ReportUnknownSpecial(unit);
        ChargeGear(Gear::SMASH_ADD_GAUGE_VALUE);
        return NormalAttack(true);
    }

    std::string_view motion = special->MasterData()->motion;
    // The motion is settled before the calculator is made, since both it and `Perform` must use
    // the same one: the record's, else the mode's, and "attack" when the unit lacks that.
    if (motion.empty()) motion = SpecialMotionOf(mode);
    if (!HasMotion(unit, motion)) motion = normalMotion;

    AttackCalculator calculator(battle, unit, motion);
    std::optional<ActionObserve> observe;
    for (const auto& detail : special->Details()) {
        const ActionObserve ofRow = calculator.SpecialAttackCal(ActionRow::Of(*detail));
        if (observe)
            observe->Merge(ofRow);
        else
            observe = ofRow;
        // Hate grows row by row and is rounded each time, so a later row starts from the rounded
        // sum.
        unit.status.hate = BattleRule::ToInt(static_cast<double>(unit.status.hate) + detail->hate);
    }
    // `observe` holds a value here because empty details have already returned above. The cut-in
    // is announced before the motion begins.
    if (observe->isKilled && !battle.IsEnemyAbrogated()) battle.view.FinisherStarted.Fire(unit);
    ChargeGear(special->MasterData()->add_gear_gauge);
    Perform(motion, true);
}

void ActionOrder::EnemySpecialAttack(const EnemyAction& action) {
    const auto details = MasterContainer::GetSpecialAttackDetailMasters(action.specialAttackId, enemySpecialLevel);
    if (!MasterContainer::GetSpecialAttackMaster(action.specialAttackId) || details.empty()) {
        ReportUnknownSpecial(unit);
        return NormalAttack(true);
    }

    std::string_view motion = action.motion;
    // Tries the action's own motion, then "special1", then "attack".
    if (motion.empty() || !HasMotion(unit, motion)) motion = HasMotion(unit, "special1") ? "special1" : normalMotion;

    AttackCalculator calculator(battle, unit, motion);
    for (const auto& detail : details) calculator.SpecialAttackCal(ActionRow::Of(*detail));
    Perform(motion, true);
}

void ActionOrder::NormalAttack(bool isSmash) {
    // Called for its log entry alone; the attack is carried out even without the motion.
    HasMotion(unit, normalMotion);
    AttackCalculator(battle, unit, normalMotion).NormalAttackCal(isSmash);
    // A smash also passes false, so it is neither counted nor voiced as a special attack.
    Perform(normalMotion, false);
}

void ActionOrder::ChargeGear(float gain) {
    // Smashes and special attacks come through here in every mode, but feed the gauge only in
    // Charge.
    if (battle.gear.GetMode() != GearMode::Charge) return;
    battle.gear.AddGearGauge(gain);
    battle.view.GearCharged.Fire(unit);
}

void ActionOrder::Perform(std::string_view motion, bool isSpecial) {
    // Set before the motion starts, so that `Gain` refuses the unit until `ActionEnd` has run.
    status = ActionStatus::Action;
    ++unit.observation.actionCount;
    if (isSpecial) ++unit.observation.specialAttackNum;
    unit.ActionSignPreparation(motion);
    unit.motion.PlayOnce(motion, [this] { ActionEnd(); });
    battle.view.Spoke.Fire(unit, isSpecial ? VoiceSituation::Special : VoiceSituation::NormalAttack);
}

void ActionOrder::ActionEnd() {
    status = ActionStatus::ActionWait;
    // A party member's count stays 0, so its turn ends after one action. An enemy with 2 drops to
    // 1 and acts again, then drops to 0 and its turn is over.
    actionCount = std::max(actionCount, 1) - 1;
    if (actionCount > 0) {
        actionOrderValue = actionIntervalValue; // It goes on at the next tick.
    } else {
        // Value beyond the threshold is not carried into the next turn. Supports cool down once
        // per turn here, not after each action of a series.
        actionOrderValue = BattleRule::GetActionOrderCorrectionValue(unit);
        battle.actions.SupportMemberCooldown(unit.OwnSide());
    }
}

} // namespace orvane
