/*
 * Picks the next touch for a player in battle, in one of two ways of playing, and leaves what lies
 * outside a running fight to PlayOn. Both read the state of the battle but act on it only by
 * touches. The checks are ordered by urgency, and the first that applies ends the call.
 */
#include "tests/journeys/playthrough/Fighter.h"

#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/EnemyUnit.h"
#include "tests/journeys/playthrough/Ways.h"
#include "tests/support/Battles.h"

namespace orvane::test {

namespace {

constexpr Vec2 left{-1, 0}, down{0, -1}, right{1, 0};

// The switch fans out its two choices, and the battle waits for one.
bool SwitchTo(std::string_view choice) {
    // Takes two calls: the first finds no choice on offer and presses the switch, a later one
    // presses the choice.
    return PressIfOffered(choice) || PressIfOffered("CurrentButton");
}

bool ChangeGear(const BattleContainer& battle, GearMode wanted) {
    // False lets the caller go on to tap a member in the same frame.
    if (battle.gear.GetMode() == wanted || battle.gear.GetBulletTime()) return false;
    FlickGear(wanted == GearMode::Accel ? left : wanted == GearMode::Charge ? down : right);
    return true;
}

bool IsThreatened(const BattleContainer& battle) {
    return !battle.limitTime.IsInvincible() &&
           std::ranges::any_of(battle.units.GetEnemyUnit(), &EnemyUnit::IsSignVisible);
}

bool TapWaitingMember(const BattleContainer& battle) {
    for (const UnitBase* unit : battle.units.GetPlayerParty()) {
        if (!battle.actions.IsWaitingForInput(unit->MemberId())) continue;
        TapUnit(unit->MemberId());
        return true;
    }
    return false;
}

} // namespace

bool WatchFight() {
    if (!BattleIsRunning()) return PlayOn();
    return !PresentBattle().run.IsAuto() && SwitchTo("AutoButton");
}

bool FightByHand() {
    if (!BattleIsRunning()) return PlayOn();
    const BattleContainer& battle = PresentBattle();
    if (battle.clockBreak.IsClockBreak()) return PlayOn();
    if (battle.run.IsAuto()) return SwitchTo("ManualButtonBattle");
    if (!battle.run.IsInput()) return false;
    if (battle.guardianGauge.IsReadyClockBreak() || battle.gear.IsBulletTimeReady()) return PlayOn();
    // The gear comes first, so no member is tapped in a frame that flicks it. A visible sign asks
    // for the shield, unless the party is invincible.
    return ChangeGear(battle, IsThreatened(battle) ? GearMode::Shield : GearMode::Charge) || TapWaitingMember(battle);
}

} // namespace orvane::test
