/*
 * Gives an enemy its two ways of losing HP and the timing of its warning sign. In a quest, hits
 * gather in `poolDamage` until `ExecuteHp` takes them off together; in PvP they go straight to the
 * shared party. The sign runs on a countdown that `ActionSignPreparation` starts, `Update` runs
 * down and `CancelAction` drops.
 */
#include "game/battle/rules/units/EnemyUnit.h"

#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/BattleRule.h"
#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"

namespace orvane {

// The base class comes first, so `Character()` already reads the status that was moved into it.
EnemyUnit::EnemyUnit(BattleContainer& battle, CharacterStatus status, MotionSet motions)
    : UnitBase(battle, std::move(status), std::move(motions)),
      ai(MasterContainer::GetEnemyAiMasterList(Character().ActionPatternId()),
         MasterContainer::GetEnemyActionNumberMasterList(Character().NumberPatternId())) {}

// Measured against the HP without enhances, so it can exceed 100: 1500 of 1000 is 150. Fractions
// are cut off, and 999 of 1000 counts as 99. The product is 64-bit so that large HP cannot
// overflow it.
int EnemyUnit::HpPercent() const {
    return BattleRule::ToInt(static_cast<double>(std::int64_t{status.nowHp} * 100 / status.characterHp));
}

bool EnemyUnit::HpCal(int damage) {
    if (battle.IsPvPParty()) {
        battle.pvpEnemyParty.EntryDamage(damage);
        return battle.pvpEnemyParty.IsAlive();
    }
    // `nowHp` is untouched here, so a quest enemy still stands after any hit; `ExecuteHp` decides
    // whether it falls.
    poolDamage = BattleRule::ToInt(static_cast<double>(poolDamage) + damage);
    return true;
}

void EnemyUnit::HpCure(int cure) {
    if (battle.IsPvPParty())
        battle.pvpEnemyParty.Cure(cure);
    else
        UnitBase::HpCure(cure);
}

// The pool stays 0 in PvP, where `HpCal` returns before filling it, so one comparison serves both
// modes.
bool EnemyUnit::PredictionExist() const {
    return (battle.IsPvPParty() ? battle.pvpEnemyParty.TotalHp() : status.nowHp) > poolDamage;
}

// The records take the whole pool, even what exceeds the HP left: 120 against 80 HP counts as 120
// and leaves 0. They must read the pool before the exchange empties it.
bool EnemyUnit::ExecuteHp(bool isConclusion) {
    if (isConclusion) return true;
    observation.receivedDamage += poolDamage;
    battle.AddBulletDamage(poolDamage);
    status.nowHp = std::max(status.nowHp - std::exchange(poolDamage, 0), 0);
    return status.nowHp > 0;
}

int EnemyUnit::GetActionNum() {
    return ai.GetActionNumber(HpPercent());
}

std::optional<EnemyAction> EnemyUnit::GetNextAction() {
    return ai.GetNextAction(HpPercent());
}

// An unknown motion gives 0 and one without a strike a negative time, so in both cases the sign is
// due at the next running `Update`.
void EnemyUnit::ActionSignPreparation(std::string_view motionName) {
    const Motion* coming = motion.Motions().Find(motionName);
    timeToAttack = coming ? static_cast<float>(coming->FrameToAttack()) * BattleRule::FrameTime : 0;
}

void EnemyUnit::Update(float delta) {
    UnitBase::Update(delta);
    if (!timeToAttack || motion.IsPaused()) return;
    *timeToAttack -= delta;
    // With 2 seconds to the attack, the sign comes once more than 0.7 have passed. While an
    // earlier sign still stands, the countdown goes on and the new one waits for its removal.
    if (*timeToAttack >= actionPreparationTime || hasSign) return;

    const float timeLeft = std::max(*std::exchange(timeToAttack, std::nullopt), 0.f);
    hasSign = true;
    isSignViewed = !battle.gear.GetBulletTime();
    if (isSignViewed) battle.view.AttackForetold.Fire(*this, timeLeft);
}

void EnemyUnit::CancelAction() {
    UnitBase::CancelAction();
    timeToAttack.reset();
    RemoveSign();
}

// `isDead` is set first, so that whoever hears `UnitFell` already finds it dead. The base then
// calls the overridden `CancelAction`, which also clears the sign.
void EnemyUnit::Delete() {
    isDead = true;
    UnitBase::Delete();
}

} // namespace orvane
