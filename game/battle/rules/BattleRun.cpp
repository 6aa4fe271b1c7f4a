/*
 * Drives a battle through its phases: `Start` opens the fight, the enemies' fall leads to a wait
 * for `Win`, and `Finish` stores the result and goes idle. `Update` does nothing unless the fight
 * is on and not paused, and a Clock Break takes the frame in place of `Fight`. After a defeat
 * `Continue` restores the party, but only the `Start` that follows clears the result and sets the
 * clocks going again.
 */
#include "game/battle/rules/BattleRun.h"

#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/BattleEnhancer.h"
#include "game/server/records/BattleRecords.h"

namespace orvane {
namespace {

using EndState = BattleResult::EndState;

constexpr int clockBreakOnAnyStage = 1; // A `clockBreakTargetType`; otherwise only against bosses.

} // namespace

void BattleRun::Start() {
    result.reset();
    isInput = isRun = true;
    isConclusion = false;
    phase = Phase::Fighting;
    battle.actions.BattleStart();
    battle.limitTime.Restart();
    battle.gear.GearStart();
    // What follows belongs to the very first start; one after `Continue` ends here.
    if (std::exchange(hasStarted, true)) return;

    battle.guardianGauge.Begin();
    battle.view.Begun.Fire();
    // A party that starts without HP has no speaker.
    if (const UnitBase* speaker = battle.party.IsAlive() ? battle.units.GetRandomUnit(BattleSide::Player) : nullptr)
        battle.view.Spoke.Fire(*speaker, VoiceSituation::BattleStart);
    FollowAutoGear();
}

void BattleRun::Continue(const api::BattleContinue& granted) {
    // The party may have fallen in mid-escape.
    if (std::exchange(isEscaping, false)) battle.gear.ChangeMode(modeBeforeEscape);
    BattleEnhancer(battle).BattleContinue();
    battle.party.InitHp(battle.party.MaxTotalHp(), battle.party.MaxTotalHp());
    battle.gear.SetGearGauge(granted.gear_gauge.num, granted.gear_gauge.max);
    battle.limitTime.SetLimitTime(LimitTime::ToSeconds(granted.invincible_time));
    battle.actions.SupportMemberAllCooling();
    battle.view.Continued.Fire();
}

void BattleRun::Win() {
    // In any other phase this does nothing, so a second or late call cannot replace the result.
    if (phase == Phase::EnemiesFallen) Finish(EndState::Win);
}

void BattleRun::Conclude(EndState endState) {
    // No time passes, but the units take in their present HP before `Finish` records it.
    battle.units.UnitUpdate(0);
    Finish(endState);
}

bool BattleRun::CanPause() const {
    return isInput && !battle.clockBreak.IsClockBreak();
}

// A Clock Break holds the units and the clocks itself, and lets go of them when it ends.
void BattleRun::Pause() {
    // A second call stops here, so the units and clocks are not paused twice and the view is told
    // once.
    if (std::exchange(isPause, true)) return;
    isInput = false;
    if (!battle.clockBreak.IsClockBreak()) {
        battle.units.UnitPause();
        battle.limitTime.Pause();
        battle.gear.GearPause();
    }
    battle.view.PauseChanged.Fire(true);
}

void BattleRun::PauseRelease() {
    if (!std::exchange(isPause, false)) return;
    // Worked out anew rather than restored: input stays shut during an escape or after the run,
    // and an earlier hold is lost.
    isInput = isRun && !isEscaping;
    if (!battle.clockBreak.IsClockBreak()) {
        battle.units.UnitPauseRelease();
        // After the run has ended the clocks must stay as `Finish` left them.
        if (isRun) {
            battle.limitTime.Restart();
            battle.gear.GearRestart();
        }
    }
    battle.view.PauseChanged.Fire(false);
}

void BattleRun::SetAuto(bool isOn) {
    isAuto = isOn;
    FollowAutoGear();
}

void BattleRun::SetAutoSetting(const AutoSettings& setting) {
    autoSetting = setting;
    FollowAutoGear();
}

// The first three choices are the modes; the fourth leaves the gear to the player.
void BattleRun::FollowAutoGear() {
    const int choice = autoSetting.gearSpeedType;
    // Before the first start the choice is only kept; `Start` applies it once `isRun` is set.
    if (isAuto && isRun && choice >= 0 && choice <= static_cast<int>(GearMode::Shield))
        battle.gear.ChangeMode(static_cast<GearMode>(choice));
}

void BattleRun::ClockBreak() {
    // Only the player's tap needs input to be open. Auto play goes to `UnleashClockBreak`
    // directly, so a hold does not stop it.
    if (isInput) UnleashClockBreak();
}

void BattleRun::UnleashClockBreak() {
    if (!battle.guardianGauge.IsReadyClockBreak() || battle.clockBreak.IsClockBreak()) return;
    battle.clockBreak.StartClockBreak();
    battle.guardianGauge.SetExp(0);
}

void BattleRun::StartEscape() {
    // Must come first: `Update` returns during a pause, so the escape's time would not advance.
    PauseRelease();
    if (phase != Phase::Fighting || isEscaping) return;
    isEscaping = true;
    isInput = false;
    escapingFor = 0;
    // Saved before the change to `Shield`, so that `Continue` can put it back if the party falls
    // on the way out.
    modeBeforeEscape = battle.gear.ModeOutsideBulletTime();
    battle.gear.ChangeMode(GearMode::Shield);
    battle.view.EscapeStarted.Fire();
}

void BattleRun::Update(float delta) {
    if (phase != Phase::Fighting || isPause) return;
    // Counts during a Clock Break as well, but the party can leave only in a frame that reaches
    // `Fight`.
    if (isEscaping) escapingFor += delta;
    const bool isWorthIt = autoSetting.clockBreakTargetType == clockBreakOnAnyStage || battle.IsBossStage();
    if (isAuto && isWorthIt && battle.party.HasGuardian() && !battle.IsCoop()) UnleashClockBreak();
    if (!battle.clockBreak.Surveillance(delta)) Fight(delta);
}

// The party's HP is settled before the enemies', so that when both fall together it is a defeat.
void BattleRun::Fight(float delta) {
    battle.actions.Update(delta);
    battle.units.UnitUpdate(delta);

    // Also settles a fall in the same frame: once the time is up it counts as an escape, not a
    // defeat.
    const bool hasEscaped = isEscaping && escapingFor > escapeTime;
    if (!battle.party.ExecuteHp(isConclusion)) {
        isConclusion = true;
        return Finish(hasEscaped ? EndState::Escape : EndState::Lose);
    }
    if (!ExecuteEnemyHp(delta)) StopAtEnemiesFall();
    // If the enemies' fall was finished at once, the phase is idle and the win stands. If it is
    // still being shown, the escape ends the battle and the later `Win` does nothing.
    if (hasEscaped && phase != Phase::Idle) Finish(EndState::Escape);
}

// Answers whether any enemy stands.
bool BattleRun::ExecuteEnemyHp(float delta) {
    if (battle.IsCoop()) return true;
    if (battle.IsPvPParty()) return battle.pvpEnemyParty.ExecuteHp(isConclusion);

    bool stands = false;
    for (EnemyUnit* enemy : battle.units.GetEnemyUnit()) {
        // Every enemy is settled, even after one is found standing, as each must learn of its own
        // fall.
        enemy->SetDie(!enemy->ExecuteHp(isConclusion));
        stands |= !enemy->IsDead();
    }
    if (!stands) battle.units.UnitUpdate(delta); // There will be no next frame in which they could leave.
    return stands;
}

void BattleRun::StopAtEnemiesFall() {
    // Only defenders are still here: they share their HP, and so none has fallen alone.
    battle.units.SetEnemyActionAll("damage");
    for (EnemyUnit* enemy : battle.units.GetEnemyUnit()) enemy->SetDie(true);
    battle.units.TargetReset();
    if (!battle.IsPvPParty() || battle.IsBossStage()) battle.limitTime.Pause();
    isInput = isRun = false;
    battle.gear.GearPause();
    battle.gear.CooldownBulletTime();
    phase = Phase::EnemiesFallen;

    // A listener has to call `Win` after showing the fall. With nobody listening the battle would
    // wait forever, so it ends at once.
    if (battle.view.EnemiesFell.HasListeners())
        battle.view.EnemiesFell.Fire();
    else
        Win();
}

void BattleRun::Finish(EndState endState) {
    phase = Phase::Idle;
    isInput = isRun = false;
    battle.limitTime.Pause();
    battle.gear.GearPause();
    battle.gear.CooldownBulletTime();
    battle.units.TargetReset();
    battle.units.AllReleaseLoop();

    // Taken after the clock has been paused. This replaces the whole result, so the enemies' HP is
    // filled in afterwards.
    result = {endState, battle.limitTime.InvincibleTime(), battle.party.TotalHp()};
    for (EnemyUnit* enemy : battle.units.GetEnemyParty()) {
        // The slot number is the key, so two enemies sharing one would leave only the later one's
        // HP.
        result->enemyHps[enemy->EnemyNo()] = enemy->status.nowHp;
        enemy->ViewSign(false);
    }
    // Fired last, so that listeners find the result complete.
    battle.view.Finished.Fire();
}

} // namespace orvane
