/*
 * Turns one strike of an action into changes of HP, buffs and shield, counts it in an observation
 * and fires `HitLanded` for the view. Each call takes the next share from the action, so the
 * caller runs it once for every strike. Damage goes through invincible time first, then the
 * shield, and only the rest reaches the target's HP.
 */
#include "game/battle/rules/actions/ActionExecutor.h"

#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/BattleRule.h"

namespace orvane {

using Kind = BattleHit::Kind;

ActionExecutor::ActionExecutor(BattleContainer& battle, UnitBase* attacker)
    : battle(battle), attacker(attacker), observation(attacker ? attacker->observation : battle.party.observation) {}

void ActionExecutor::ExecuteAction(ActionData& action) {
    UnitBase* const target = battle.units.GetUnit(action.target);
    if (!target) return;
    // Must be read before `TakeValue`, which raises `taken`.
    const bool isFirstStrike = action.taken == 0;
    const int value = action.TakeValue();

    using enum ActionData::ActionCategory;
    switch (action.category) {
    case Damage: return Hurt(*target, action, value);
    case Repair:
        target->HpCure(value);
        observation.totalCureValue += value;
        ++observation.inflictHealNum;
        return Announce(Kind::Heal, *target, action, value);
    case Buff:
        target->enhances.Add(action.enhance);
        ++(action.enhance.isDebuff ? observation.inflictDebuffNum : observation.inflictBuffNum);
        return Announce(Kind::Buff, *target, action);
    case RemovalBuff:
        // Buffs are taken away once for the whole action, on its first strike; later strikes only
        // count and announce.
        if (isFirstStrike) target->enhances.RemoveBattleBuffs(false, value);
        ++observation.removalBuffNum;
        return Announce(Kind::RemovalBuff, *target, action);
    case RemovalDebuff:
        if (isFirstStrike) target->enhances.RemoveBattleBuffs(true, value);
        ++observation.removalDebuffNum;
        return Announce(Kind::RemovalDebuff, *target, action);
    case Miss: return Announce(Kind::Miss, *target, action);
    }
}

void ActionExecutor::Hurt(UnitBase& target, const ActionData& action, int damage) {
    // The share is already taken by now, so a strike during invincible time is spent without
    // touching shield, HP or total damage.
    if (!target.IsEnemy() && battle.limitTime.IsInvincible()) return Announce(Kind::Invincible, target, action);

    // The player's shield needs the gear in its mode; a defender's is always up.
    BattleParty& party = target.IsEnemy() ? battle.pvpEnemyParty : battle.party;
    if (party.NowShield() > 0 && (target.IsEnemy() || battle.gear.GetMode() == GearMode::Shield)) {
        // While some shield remains, the strike ends here. If a strike of 80 breaks it with 50
        // absorbed, 30 goes on as ordinary damage.
        const int absorbed = party.Absorb(damage);
        if (party.NowShield() > 0) return Announce(Kind::Shield, target, action, absorbed);
        Announce(Kind::ShieldBreak, target, action, absorbed);
        damage -= absorbed;
    }
    if (target.IsEnemy()) CheckOverkill(target, damage);

    // A late hit still lowers HP and counts towards the total; only its kind changes and the
    // damage pose is left out.
    const bool isLate = battle.IsEnemyAbrogated() && !battle.gear.GetBulletTime();
    Announce(isLate ? Kind::LateDamage : Kind::Damage, target, action, damage);
    // A unit in the middle of an action keeps its motion, because that motion's end callback is
    // what finishes the action.
    const bool isIdle = target.motion.Name() == "wait" && !target.motion.HasEndCallback();
    if (!isLate && isIdle && target.motion.ExistAction("damage")) target.motion.PlayOnce("damage");
    target.HpCal(damage);
    observation.totalDamage += damage;
}

void ActionExecutor::CheckOverkill(const UnitBase& target, int damage) {
    const int totalHp = battle.IsPvPParty()      ? battle.pvpEnemyParty.MaxTotalHp()
                        : battle.multiEnemyParty ? battle.multiEnemyParty->MaxTotalHp()
                                                 : target.status.parameter.hp;
    // The flag is exchanged only after the judgement has come out true, so a smaller hit does not
    // use up the single announcement.
    if (BattleRule::JudgeOverkill(damage, totalHp) && !std::exchange(battle.units.isOverkillOnce, true))
        battle.view.Overkilled.Fire();
}

// The hit refers to the target and to the action's enhance without copying them, so a listener
// that wants them later must make its own copy.
void ActionExecutor::Announce(Kind kind, const UnitBase& target, const ActionData& action, int value) {
    battle.view.HitLanded.Fire({
        .kind = kind,
        .target = target,
        .value = value,
        .element = kind == Kind::Invincible ? BattleElement::None : action.element,
        .relation = action.relation,
        .isCritical = action.isCritical,
        .isSmash = action.isSmash,
        .enhance = kind == Kind::Buff ? &action.enhance : nullptr,
        .attacker = attacker,
    });
}

} // namespace orvane
