/*
 * Runs a party attack as a chain of phases while the battle is halted. StartClockBreak pauses
 * units, clock and gear. Surveillance then moves on from each phase that is over and first does
 * the work due at its end: CloseInput, Strike, and last Finish, which lifts the pauses and deals
 * the damage. The order in selected, built up by SelectMember, decides the attack's element and
 * the combination's level.
 */
#include "game/battle/rules/gear/ClockBreakDaemon.h"

#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/BattleRule.h"
#include "game/battle/rules/actions/ActionExecutor.h"

namespace orvane {
namespace {

// Indexed by CombinationCount(2), which is 0 to 4: three members who each beat the one before
// count 2 + 2 = 4 and give level 3.
constexpr int levelOfCombination[] = {1, 1, 1, 2, 3};

} // namespace

void ClockBreakDaemon::StartClockBreak() {
    if (IsClockBreak()) return;
    ++battle.party.observation.clockBreakCount;
    selected.clear();
    battle.units.UnitPause();
    battle.limitTime.Pause();
    battle.gear.GearPause();
    for (UnitBase* member : battle.units.GetPlayerUnits()) member->motion.SetAction("wait");
    Enter(ClockBreakStatus::StartEffect);
}

bool ClockBreakDaemon::Surveillance(float delta) {
    phaseTime += delta;
    if (!IsPhaseOver()) return IsClockBreak();

    // CloseInput has to run before Enter: it chooses through SelectMember, which outside of Input
    // would pass the tap on as an attack.
    if (status == ClockBreakStatus::Input) CloseInput();
    if (status == ClockBreakStatus::Wait) Strike();
    if (status == ClockBreakStatus::Finish) Finish();
    Enter(status == ClockBreakStatus::Finish ? ClockBreakStatus::None
                                             : static_cast<ClockBreakStatus>(static_cast<int>(status) + 1));
    return IsClockBreak();
}

bool ClockBreakDaemon::IsPhaseOver() const {
    if (status == ClockBreakStatus::None) return false;
    if (status == ClockBreakStatus::Wait) return phaseTime >= waitTime;
    if (status == ClockBreakStatus::Finish) return true;
    if (status == ClockBreakStatus::Input &&
        (battle.run.IsAuto() || selected.size() >= battle.units.GetPlayerUnits().size()))
        return true;
    return isPhaseShown || phaseTime > longestPhase;
}

void ClockBreakDaemon::Enter(ClockBreakStatus next) {
    status = next;
    phaseTime = 0;
    // Set before the event fires, so that a listener who calls EndPhase at once is not overruled.
    isPhaseShown = !battle.view.ClockBreakPhaseBegan.HasListeners();
    battle.view.ClockBreakPhaseBegan.Fire(next);
}

void ClockBreakDaemon::EndPhase(ClockBreakStatus phase) {
    // A late report of a phase that is already over must not cut the current one short.
    if (phase == status) isPhaseShown = true;
}

void ClockBreakDaemon::SelectMember(int memberId) {
    if (status != ClockBreakStatus::Input) return battle.actions.InputAttack(memberId);
    const UnitBase* const member = battle.units.GetUnit(memberId);
    if (!member || member->IsEnemy()) return;

    // A second tap takes the member out and a third puts it at the end, which can change who is
    // first and so the element.
    const bool isNew = std::erase(selected, member) == 0;
    if (isNew) selected.push_back(member);
    battle.view.ClockBreakSelectionChanged.Fire(isNew);
}

// Whoever has not been chosen follows in the party's order.
void ClockBreakDaemon::CloseInput() {
    for (const UnitBase* member : battle.units.GetPlayerUnits())
        if (std::ranges::count(selected, member) == 0) SelectMember(member->MemberId());
}

// A member who was caught in mid-turn ends that turn with this motion.
void ClockBreakDaemon::Strike() {
    for (UnitBase* member : battle.units.GetPlayerUnits()) {
        // UnitPauseRelease comes only in Finish, so the motions are let go here on their own.
        member->motion.SetPaused(false);
        if (member->motion.HasEndCallback())
            member->CarryOver("attack");
        else
            member->motion.PlayOnce("attack");
    }
}

void ClockBreakDaemon::Finish() {
    battle.units.UnitPauseRelease();
    battle.limitTime.Restart();
    battle.gear.GearRestart();
    for (const UnitBase* enemy : battle.units.GetEnemyUnit()) {
        ActionData action{
            .target = enemy->MemberId(),
            .value = BattleRule::GetClockBreakDamage(selected, *enemy),
            .element = Element(),
            .relation = ActionData::RelationOf(BattleRule::ElementComp(Element(), enemy->Element())),
        };
        ActionExecutor(battle, nullptr).ExecuteAction(action);
    }
}

// The damage has a count of its own, which compares the elements the other way round.
int ClockBreakDaemon::CombinationCount(int place) const {
    int count = 0;
    for (int each = 1; each <= place && each < std::ssize(selected); ++each)
        count += BattleRule::ElementComp(selected[each]->Element(), selected[each - 1]->Element()) > 0 ? 2 : 1;
    return count;
}

int ClockBreakDaemon::Level() const {
    return levelOfCombination[CombinationCount(2)];
}

BattleElement ClockBreakDaemon::Element() const {
    return selected.empty() ? BattleElement::None : selected.front()->Element();
}

} // namespace orvane
