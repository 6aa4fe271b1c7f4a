/*
 * Runs the turns of a battle. `Update` counts frames down to a tick; the tick lets the orders gain
 * action value and begins a turn for those who have enough. Enemies act at once inside
 * `ActionOrder::Action`, while party members enter `InputWait`, where the gear, a tap, the auto
 * setting or a timeout picks their attack. Support members stand in lists of their own, and
 * `currentSupport` lets one of the player's act at a time.
 */
#include "game/battle/rules/actions/ActionManager.h"

#include "engine/base/FindOrNull.h"
#include "engine/base/Random.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/actions/AttackCalculator.h"
#include "game/data/character/CharacterData.h"

namespace orvane {
namespace {

using ActionType = ActionOrder::ActionType;
using ActionStatus = ActionOrder::ActionStatus;

constexpr int leastRarityForBulletSpecials = 3; // Lesser characters wait for a tap in Bullet Time too.

// In percent, by the auto setting.
int AutoSpecialChance(int specialFrequencyType) {
    // Any other setting gives 0, so auto then leaves the member to the timeout and its normal
    // attack.
    return specialFrequencyType == 1 ? 30 : specialFrequencyType == 2 ? 100 : 0;
}

auto* FindOrder(auto& orders, int memberId) {
    return FindOrNull(orders, memberId, [](const ActionOrder& order) { return order.Unit().MemberId(); });
}

} // namespace

// Orders are appended without sorting, so units must be added by member id for a tick to serve
// them in that order. Being lists, they keep pointers to their elements, such as `currentSupport`,
// valid as more are added.
void ActionManager::AddMember(UnitBase& unit) {
    if (!unit.IsSupport())
        orders.emplace_back(battle, unit);
    else
        (unit.IsEnemy() ? enemySupportMembers : supportMembers).emplace_back(battle, unit);
}

void ActionManager::AddOtherSupport(UnitBase& unit) {
    otherSupports.emplace_back(battle, unit);
}

void ActionManager::BattleStart() {
    framesToTick = 1; // The first frame ticks.
    for (ActionOrder& order : orders) order.BattleStart();
}

void ActionManager::Update(float delta) {
    // Runs before the tick, which sets `waitedFor` to 0 for a new turn, so a wait does not begin
    // with this frame's time already on it.
    for (ActionOrder& order : orders) order.waitedFor += delta;

    if (--framesToTick <= 0) Tick();

    // Asked again each frame, so a change of gear also decides for those already waiting.
    for (ActionOrder& order : orders)
        if (order.Status() == ActionStatus::InputWait)
            if (const auto choice = ChoiceWhileWaiting(order)) order.SetAction(*choice);
}

void ActionManager::Tick() {
    framesToTick = framesPerTick;
    for (ActionOrder& order : orders)
        if (order.Gain()) BeginTurn(order);
}

// `ReceptionOpened` is fired only when the gear leaves the choice open; otherwise the attack
// starts without the circle being shown.
void ActionManager::BeginTurn(ActionOrder& order) {
    order.Action();
    if (order.Status() != ActionStatus::InputWait) return;
    if (const auto choice = ChoiceOfGear(order))
        order.SetAction(*choice);
    else
        battle.view.ReceptionOpened.Fire(order.Unit());
}

// None when it is for the player to say.
std::optional<ActionType> ActionManager::ChoiceOfGear(const ActionOrder& order) const {
    if (battle.gear.GetMode() == GearMode::Accel) return ActionType::ExAttack;
    // Comes before the Shield test, so that in Bullet Time a member of rarity 3 or more gets its
    // special attack, while one of rarity 2 goes on to the tests below.
    if (battle.gear.GetBulletTime() && order.Unit().Character().Rarity() >= leastRarityForBulletSpecials)
        return ActionType::ExAttack;
    if (battle.gear.GetMode() == GearMode::Shield) return ActionType::Attack;
    return std::nullopt;
}

std::optional<ActionType> ActionManager::ChoiceWhileWaiting(ActionOrder& order) const {
    if (const auto choice = ChoiceOfGear(order)) return choice;
    // The draw is made once in a turn, as `isAutoJudged` stays set until the next. Drawn every
    // frame, a chance of 30 percent would soon come close to certainty.
    if (battle.run.IsAuto() && !std::exchange(order.isAutoJudged, true) &&
        Random::Range(0, 100) < AutoSpecialChance(battle.run.AutoSetting().specialFrequencyType))
        return ActionType::ExAttack;
    if (order.waitedFor > ActionOrder::inputWaitTime) return ActionType::Attack;
    return std::nullopt;
}

void ActionManager::InputAttack(int memberId) {
    ActionOrder* const order = FindOrder(orders, memberId);
    if (!battle.run.IsInput() || !order) return;
    if (order->Status() == ActionStatus::InputWait) {
        // Outside Charge, a tap on a member who is not waiting is ignored without an announcement.
        order->SetAction(ActionType::ExAttack);
    } else if (battle.gear.GetMode() == GearMode::Charge) {
        battle.view.TapRefused.Fire(order->Unit());
    }
}

void ActionManager::OnOperationSupport(int memberId) {
    SupportActionMember* const member = FindSupport(memberId);
    if (!member || !member->IsReady() || currentSupport) return;
    // Set before the action starts and cleared by its end callback; until then further support
    // taps are turned away.
    currentSupport = member;
    AttackCalculator(battle, member->Unit(), member->MotionName()).SupportAttackCal();
    member->StartAction([this] { currentSupport = nullptr; });
    battle.view.Spoke.Fire(member->Unit(), VoiceSituation::Support);
}

bool ActionManager::IsWaitingForInput(int memberId) const {
    const ActionOrder* const order = GetOrder(memberId);
    return order && order->Status() == ActionStatus::InputWait;
}

void ActionManager::SetMemberActionOrderValue(int memberId, float value) {
    // `allMembers` reaches the party only, whereas a single id may also be an enemy's.
    for (ActionOrder& order : orders)
        if (memberId == allMembers ? !order.Unit().IsEnemy() : order.Unit().MemberId() == memberId)
            order.actionOrderValue = value;
}

// This is a full tick: other waiting fighters gain too and may act, and the countdown to the next
// tick starts afresh.
void ActionManager::ActNow(int memberId) {
    SetMemberActionOrderValue(memberId, ActionOrder::actionIntervalValue);
    Tick();
}

const ActionOrder* ActionManager::GetOrder(int memberId) const {
    return FindOrder(orders, memberId);
}

SupportActionMember* ActionManager::FindSupport(int memberId) {
    return FindOrNull(supportMembers, memberId, &SupportActionMember::MemberId);
}

void ActionManager::SupportMemberCooldown(BattleSide side) {
    // Every side but `Enemy` falls to the player's supports; those in `otherSupports` are not
    // counted down here.
    for (SupportActionMember& member : side == BattleSide::Enemy ? enemySupportMembers : supportMembers)
        member.CountDown();
}

void ActionManager::SupportMemberAllCooling() {
    for (SupportActionMember& member : supportMembers) member.ForcedCooling();
}

} // namespace orvane
