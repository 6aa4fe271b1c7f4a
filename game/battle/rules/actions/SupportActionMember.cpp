/*
 * Runs the cooldown and the action of one support member. `CountDown` raises the count up to its
 * maximum, at which the member becomes ready; `StartAction` plays the motion, and `EndAction` sets
 * the count back to 0. The battle's view is told of each of these changes through its events.
 * Readiness lasts from the full count until `EndAction`, so no turn is counted while the action
 * runs.
 */
#include "game/battle/rules/actions/SupportActionMember.h"

#include "engine/base/Log.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/actions/ActionData.h"
#include "game/data/character/CharacterData.h"

namespace orvane {

SupportActionMember::SupportActionMember(BattleContainer& battle, UnitBase& unit) : battle(battle), unit(unit) {
    const auto& action = unit.Character().SupportAction();
    hasAction = action && action->MasterData();
    // Without an action the maximum stays 0, and `SetCooldownCount` relies on `hasAction` to keep
    // such a member from becoming ready.
    if (!hasAction) return;
    actionType = action->ActionType();
    cooldownCount = std::max(action->CooldownCount(), 0);
}

int SupportActionMember::MemberId() const {
    return unit.MemberId();
}

void SupportActionMember::CountDown() {
    if (!isReady) SetCooldownCount(coolCount + 1);
}

void SupportActionMember::SetCooldownCount(int count) {
    coolCount = std::clamp(count, 0, cooldownCount);
    // The exchange comes last, so the flag is set only at a full count, and the event fires only
    // on the change: with a maximum of 3, at the third count and not again if the count is set
    // while ready.
    if (!hasAction || coolCount < cooldownCount || std::exchange(isReady, true)) return;
    if (!unit.IsEnemy()) battle.view.SupportReady.Fire(*this);
}

std::string_view SupportActionMember::MotionName() const {
    for (const std::string_view name : {"support1", "support", "attack"})
        if (unit.motion.ExistAction(name)) return name;
    return {};
}

void SupportActionMember::StartAction(std::function<void()> ended) {
    const auto end = [this, ended = std::move(ended)] {
        // The caller's function runs before `EndAction`, so it still finds the member ready and
        // acting.
        if (ended) ended();
        EndAction();
    };
    isActing = true;
    ++unit.observation.actionCount;
    battle.view.SupportStarted.Fire(*this);
    if (!MotionName().empty()) return unit.motion.PlayOnce(MotionName(), end);

    Log::ErrorOnce(fmt::format("{} has no motion for a support action.", unit.Character().Name()));
    unit.CancelAction();
    // With no motion to call `end`, it is called here; otherwise the member would stay in its
    // action and not cool down again.
    end();
}

void SupportActionMember::EndAction() {
    // The state is reset before the events fire, so listeners see a member that is cooling down.
    // The discard comes last, after which nothing here touches the unit.
    coolCount = 0;
    isReady = isActing = false;
    battle.view.SupportEnded.Fire(*this);
    if (isDestroyReserved) battle.view.UnitDiscarded.Fire(unit);
}

bool SupportActionMember::SupportTriggerCheck(const api::CacheMasterSupportAction& row, const ActionObserve& action) {
    using enum ActionObserve::ActionType;
    const ActionObserve::ActionType type = action.actionType;
    const bool hasElement = static_cast<int>(action.element) == row.condition_value;
    switch (row.condition_type) {
    case 10: return type == Normal;
    case 20: return type == Special;
    case 30: return action.isCritical;
    case 40: return type == Special && hasElement;
    case 50: return type == Support && hasElement;
    case 60: return (type == Special || type == Support) && hasElement;
    case 70: return type == ClockBreak;
    case 80: return type == Special && action.isCure;
    case 90: return type == Special && action.isBuff;
    case 100: return type == Special && action.isDebuff;
    case 110: return type == Support && action.isDamage;
    case 120: return type == Normal && hasElement;
    default: return false;
    }
}

} // namespace orvane
