/*
 * Works out what an action does and queues the results on the performer as `ActionData`, leaving
 * all HP as it is. The attack entry points start `observe` afresh before anything is hit, go
 * through the targets, and let `Conclude` set the guardian gain and return the report. Rows of
 * special attacks and support actions pass through `Resolve`, which for each target tries the hit
 * first, then the cure, then the buffs. `observe` and `hasMissed` gather over all targets of one
 * call, so one calculator can serve several rows in turn.
 */
#include "game/battle/rules/actions/AttackCalculator.h"

#include "engine/base/Random.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/BattleRule.h"
#include "game/battle/rules/actions/TargetChoice.h"
#include "game/battle/rules/units/SkillManager.h"
#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"

#include <cmath>

namespace orvane {
namespace {

using Category = ActionData::ActionCategory;
using Observed = ActionObserve::ActionType;

// What every attack starts from.
struct AttackParameter {
    float baseValue = 1;
    float criticalRate = 0.05f;
    float criticalDamageRate = 1.5f;
};

// Added to the base value of 1, so a smash goes into `GetDamage` with 1.1.
constexpr float smashBonus = 0.1f;
constexpr int fixedCure = 1; // A `cureType`.

// The cast comes before the division, so that 120 gives 1.2 and not 1.
float Fraction(int percent) {
    return static_cast<float>(percent) / 100;
}

} // namespace

AttackCalculator::AttackCalculator(BattleContainer& battle, UnitBase& performer, std::string_view motion)
    : battle(battle), performer(performer) {
    // A motion that is not found leaves `strikes` at 0, and `ValueSeparate` is then given that 0.
    if (const Motion* found = performer.motion.Motions().Find(motion)) strikes = found->AttackCount();
}

ActionObserve AttackCalculator::NormalAttackCal(bool isSmash) {
    UnitBase* const target = TargetChoice(battle, performer).OfNormalAttack();
    // Without a target the report is an empty one, and the guardian gain stays untouched because
    // `Conclude` is skipped.
    if (!target) return {};
    observe = {Observed::Normal, performer.Element(), performer.OwnSide()};
    Attack(*target, {.element = performer.Element()}, isSmash);
    return Conclude();
}

ActionObserve AttackCalculator::SpecialAttackCal(const ActionRow& row) {
    observe = {Observed::Special, row.element, performer.OwnSide()};
    Resolve(row);
    return Conclude();
}

ActionObserve AttackCalculator::SupportAttackCal() {
    observe = {.actionType = Observed::Support, .side = performer.OwnSide()};
    if (const auto& action = performer.Character().SupportAction()) {
        for (const auto& detail : action->Details()) {
            const ActionRow row = ActionRow::Of(*detail);
            // Each row overwrites the element, so the report names that of the last one, while the
            // flags for damage, cure and critical hits add up over all rows.
            observe.element = row.element;
            Resolve(row);
        }
    }
    return Conclude();
}

int AttackCalculator::SpecialAttackExpected(const ActionRow& row) const {
    if (!row.dealsDamage) return 0;
    double sum = 0;
    // `Estimate` keeps `ByHate` from lowering the hate of the unit it draws. The two factors of 1
    // stand for a hit that is neither smash nor critical.
    for (const UnitBase* target : TargetChoice(battle, performer, TargetChoice::Purpose::Estimate).OfRow(row))
        sum += BattleRule::GetDamage(1, performer, *target, 1);
    return BattleRule::ToInt(sum);
}

void AttackCalculator::Resolve(const ActionRow& row) {
    const TargetChoice choice(battle, performer);
    for (UnitBase* target : choice.OfRow(row)) {
        // A special attack that misses still heals and buffs; a support action does not.
        if (row.dealsDamage && !Attack(*target, row) && row.isSupport) continue;
        // The side goes along because `Cure` picks by it the full HP that a percentage refers to.
        if (row.cureType > 0) Cure(*target, row, choice.SideOf(row));
        ChangeBuffs(*target, row);
    }
}

// Answers whether it hits.
bool AttackCalculator::Attack(UnitBase& target, const ActionRow& row, bool isSmash) {
    const BattleUnitParameter& own = performer.status.parameter;
    if (!BattleRule::HitJudge(row.hitRate, own, target.status.parameter)) {
        // A miss is queued as well, without an amount, and `hasMissed` keeps it for `Conclude`.
        performer.AddActionData({.target = target.MemberId(), .category = Category::Miss, .element = row.element});
        hasMissed = true;
        return false;
    }

    AttackParameter attack;
    if (isSmash) attack.baseValue += smashBonus;
    attack.criticalDamageRate += own.criticalDamageRate;
    if (observe.actionType == Observed::Special) {
        // The percent counts by its distance from 100: a row with 120 turns 0.05 into 0.05 + 1.2 -
        // 1 = 0.25, which `GetCriticalRate` then combines with the performer's parameters.
        attack.criticalRate = attack.criticalRate + Fraction(row.criticalRate) - 1;
        attack.criticalDamageRate = attack.criticalDamageRate - 1 + Fraction(row.criticalValue) - 1;
    }
    const bool isCritical = BattleRule::GetCriticalRate(attack.criticalRate, own) >= Random::Range(0.f, 1.f);
    const int damage =
        BattleRule::GetDamage(attack.baseValue, performer, target, isCritical ? attack.criticalDamageRate : 1);

    // `element` is the row's, while `relation` compares the elements of the two units themselves,
    // so the two can differ.
    ActionData action{
        .target = target.MemberId(),
        .category = Category::Damage,
        .value = damage,
        .element = row.element,
        .relation = ActionData::RelationOf(BattleRule::ElementComp(performer.Element(), target.Element())),
        .isCritical = isCritical,
        .isSmash = isSmash,
    };
    observe.isDamage = true;
    observe.isCritical |= isCritical;
    // No HP has moved yet, so each hit is held by itself against all the HP behind its target. A
    // support action reports no kill.
    observe.isKilled |= !row.isSupport && action.value >= HpBehind(target);
    action.ValueSeparate(strikes, row.weights);
    performer.AddActionData(std::move(action));
    return true;
}

void AttackCalculator::Cure(const UnitBase& target, const ActionRow& row, BattleSide side) {
    // Enemies are cured by their own full HP. Any other side, `ALL` included, refers to the full
    // total of the party.
    const int fullHp = side == BattleSide::Enemy ? target.status.parameter.hp : battle.party.MaxTotalHp();
    const float percent = BattleRule::GetCure(row.cureValue, performer);
    // Both percentage forms round up, but at different points. With 3.333 percent of 1000 HP, a
    // support action rounds 333.3 to 334 and hands 33.4 to `ToInt`, while a special attack rounds
    // 33.33 to 34.
    int amount = 0;
    if (row.cureType == fixedCure)
        amount = BattleRule::GetFixedCure(row.cureValue, performer);
    else if (row.isSupport)
        amount = BattleRule::ToInt(static_cast<double>(std::ceil(percent * 100)) * fullHp / 10000);
    else
        amount = BattleRule::ToInt(std::ceil(percent * static_cast<float>(fullHp) / 100));

    ActionData action{target.MemberId(), Category::Repair, std::max(amount, 0), BattleElement::Cure};
    action.ValueSeparate(strikes, row.weights);
    performer.AddActionData(std::move(action));
    observe.isCure = true;
}

// Their elements only give their numbers a colour.
void AttackCalculator::ChangeBuffs(const UnitBase& target, const ActionRow& row) {
    const int id = target.MemberId();
    if (row.buffGroupId != 0) {
        // Each buff of the group becomes an entry of its own, and all of them are queued ahead of
        // the removals below.
        for (const auto& buff : MasterContainer::GetBuffMasters(row.buffGroupId))
            performer.AddActionData(
                {.target = id,
                 .category = Category::Buff,
                 .element = BattleElement::Light,
                 .enhance = SkillManager::CreateBuffEnhance(*buff, Enhance::SourceType::BattleEffect)});
    }
    if (row.deleteBuffNumber > 0)
        performer.AddActionData({id, Category::RemovalBuff, row.deleteBuffNumber, BattleElement::Dark});
    if (row.deleteDebuffNumber > 0)
        performer.AddActionData({id, Category::RemovalDebuff, row.deleteDebuffNumber, BattleElement::Water});
}

// The HP from which a hit on that unit is taken.
int AttackCalculator::HpBehind(const UnitBase& target) const {
    // The order matters: members share the party's total, then a multi battle's shared enemy HP
    // goes before the PvP party's, and only an ordinary enemy answers with its own HP.
    if (!target.IsEnemy()) return battle.party.TotalHp();
    if (battle.multiEnemyParty) return battle.multiEnemyParty->TotalHp();
    return battle.IsPvPParty() ? battle.pvpEnemyParty.TotalHp() : target.status.nowHp;
}

// An enemy's attack feeds the guardian gauge, unless the invincible time takes it.
ActionObserve AttackCalculator::Conclude() {
    // One hit outweighs any number of misses in the same call. The invincible time sets the gain
    // for a hit to 0 but leaves that for a miss as it is, and a call with neither sets nothing.
    if (performer.IsEnemy() && observe.isDamage)
        performer.SetGuardianGain(battle.limitTime.IsInvincible() ? 0 : BattleDefine::AddGuardianGaugeDamage);
    else if (performer.IsEnemy() && hasMissed)
        performer.SetGuardianGain(BattleDefine::AddGuardianGaugeAvoid);
    // Cleared here because the entry points renew only `observe`; otherwise a miss would count
    // again for the next row.
    hasMissed = false;
    return observe;
}

} // namespace orvane
