/*
 * Carries a unit's prepared hits through its motion. Hits are added before the strikes, and each
 * "attack" event runs all of them once; other events only inform the view. `CarryOver` passes the
 * remaining hits to another motion, while `CancelAction` drops them.
 */
#include "game/battle/rules/units/UnitBase.h"

#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/actions/ActionExecutor.h"
#include "game/data/character/CharacterData.h"

namespace orvane {

// `motion` keeps the unit as its listener, so the unit must stay at one address; this is why it
// cannot be copied.
UnitBase::UnitBase(BattleContainer& battle, CharacterStatus status, MotionSet motions)
    : status(std::move(status)), motion(std::move(motions), *this), battle(battle) {}

bool UnitBase::IsOwn() const {
    return !IsEnemy() && Character().UserData() && Character().UserData()->user_id == battle.playerUserId;
}

bool UnitBase::CheckTarget(int attribute, int weaponCategory) const {
    return (attribute == 0 || attribute == Character().Attribute()) &&
           (weaponCategory == 0 || weaponCategory == Character().WeaponCategory());
}

bool UnitBase::HpCal(int damage) {
    status.nowHp -= damage;
    return status.nowHp > 0;
}

// Added in 64 bits so that a huge cure cannot overflow before the cap: 900 + 200 with a maximum of
// 1000 gives 1000.
void UnitBase::HpCure(int cure) {
    status.nowHp = static_cast<int>(std::min<std::int64_t>(std::int64_t{status.nowHp} + cure, status.parameter.hp));
}

// An unknown motion counts as one without strikes. Each hit is told how many strikes are coming,
// and is dropped if its own `CarryOver` answers false.
void UnitBase::CarryOver(std::string_view motionName) {
    const Motion* next = motion.Motions().Find(motionName);
    const int strikes = next ? next->AttackCount() : 0;
    std::erase_if(actionDatas, [strikes](ActionData& action) { return !action.CarryOver(strikes); });
    motion.SetAction(motionName, false);
}

void UnitBase::CancelAction() {
    motion.DropEndCallback();
    actionDatas.clear();
    guardianGain = 0;
}

void UnitBase::Update(float delta) {
    enhances.Update(delta);
}

// `CancelAction` is virtual, so a derived class clears its own state here too. It comes before the
// "damage" motion so that no old hits or end callback go along with it.
void UnitBase::Delete() {
    CancelAction();
    motion.SetAction("damage", false);
    battle.view.UnitFell.Fire(*this);
}

void UnitBase::OnMotionStarted() {
    battle.view.MotionStarted.Fire(*this);
}

void UnitBase::OnMotionEvent(const MotionEvent& event) {
    if (event.text == "effect" || event.text == "se") return battle.view.MotionEventPassed.Fire(*this, event);
    if (event.text != "attack") return;

    for (ActionData& action : actionDatas) ActionExecutor(battle, this).ExecuteAction(action);
    // The exchange leaves 0 behind, so a motion with three strikes runs its hits three times but
    // feeds the gauge once.
    battle.guardianGauge.AddForAttack(std::exchange(guardianGain, 0));
    RemoveSign();
}

} // namespace orvane
