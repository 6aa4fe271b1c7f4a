/*
 * Turns frame time into gauge, and the mode into speeds and a guardian's ability. Outside of
 * Bullet Time, Update adds to the gauge in steps set by the mode; once it is full,
 * IgnitionBulletMode starts Bullet Time, and Update drains the gauge until Drain brings back a
 * mode. The fields mode and isBulletTime are separate: when CooldownBulletTime is called early,
 * mode stays at BulletTime until the next change. Changes of mode go through Shift, which reports
 * them and renews the ability.
 */
#include "game/battle/rules/gear/Gear.h"

#include "engine/base/Log.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/BattleRule.h"
#include "game/battle/rules/units/BattleEnhancer.h"
#include "game/data/battle/BattleParameter.h"
#include "game/data/equipment/GuardianData.h"

#include <cmath>

namespace orvane {
namespace {

constexpr int freeGearSetting = 3; // The `gearSpeedType` that leaves the gear to the player in auto play.

constexpr float addInterval = 0.1f; // Seconds between the gauge's steps.

// What each step adds.
constexpr float AddGaugeValue(GearMode mode) {
    // At ten steps a second, Charge fills the default maximum of 10000 in about 20 seconds and
    // Accel in about 100, while Shield adds nothing.
    switch (mode) {
    case GearMode::Accel: return 10;
    case GearMode::Charge: return 50;
    default: return 0;
    }
}

} // namespace

Gear::Gear(BattleContainer& battle) : battle(battle) {
    using enum BattleParameter::EditParameterName;
    constexpr auto tuned = BattleParameter::GetParameterFloat;
    BattleParameter::Initialize();
    // Both lists fill Speeds by position, so their order must match that of its fields.
    accelSpeeds = {tuned(AccelModeActionWaitScale), tuned(AccelModeEnemyActionWaitScale),
                   tuned(AccelModeAnimeTimeScale),  tuned(AccelModeEnemyAnimeTimeScale),
                   tuned(AccelModeCutInSpeed),      tuned(AccelModeDamageDispSpeed)};
    bulletSpeeds = {tuned(BulletTimeActionWaitScale), tuned(BulletTimeEnemyActionWaitScale),
                    tuned(BulletTimeAnimeTimeScale),  tuned(BulletTimeEnemyAnimeTimeScale),
                    tuned(BulletTimeCutInSpeed),      tuned(BulletTimeDamageDispSpeed)};
}

void Gear::GearStart() {
    // Bullet Time that was cut short has left its mode behind, without its limit.
    if (!isBulletTime) ChangeMode(ModeOutsideBulletTime());
    isRun = true;
    elapsed = 0;
    // Shift returns early when the mode stays the same, so the ability of the starting mode has to
    // be given here.
    ApplyGearAbility();
    battle.view.GearStarted.Fire();
}

void Gear::Update(float delta) {
    if (!isRun) return;
    elapsed += delta;
    if (isBulletTime) return Drain();

    isBulletReady = IsFull();
    if (isBulletReady) {
        elapsed = 0;
    } else if (elapsed > addInterval) {
        elapsed -= addInterval; // What a long frame leaves over is worked off in the next ones.
        AddGearGauge(AddGaugeValue(mode));
    }
}

void Gear::Drain() {
    // Worked out from the time alone, so whatever is added during Bullet Time is overwritten:
    // after 3.5 of the 7 seconds, a maximum of 10000 leaves 5000.
    gaugeValue = std::max(gaugeMax - gaugeMax * (static_cast<float>(elapsed) / bulletContinuationTime), 0.f);
    if (gaugeValue > 0) return;
    // ChangeMode would only note the mode here, because isBulletTime is still set. The mode is
    // passed by value, since Shift overwrites prevMode.
    Shift(battle.run.IsEscaping() ? GearMode::Shield : prevMode);
    CooldownBulletTime();
}

void Gear::ChangeMode(GearMode value) {
    if (!isBulletTime)
        Shift(value);
    else if (value != GearMode::BulletTime)
        prevMode = value;
}

void Gear::Shift(GearMode value) {
    if (value == mode) return;
    prevMode = std::exchange(mode, value);
    battle.view.GearModeChanged.Fire(prevMode, mode);
    ApplyGearAbility();
}

// In Bullet Time that of the mode before stays.
void Gear::ApplyGearAbility() {
    if (mode == GearMode::BulletTime || !battle.party.HasGuardian()) return;
    const GearAbilityData& ability = battle.party.guardian->GetGearAbility(static_cast<int>(mode));
    // Called even for an ability without master data, because the call also takes away the last
    // mode's.
    BattleEnhancer(battle).ApplyGearAbility(&ability);
    if (ability.MasterData()) battle.view.GearAbilityApplied.Fire(ability.Name());
}

void Gear::RequestMode(GearMode value) {
    if (!battle.run.IsInput() || isBulletTime) return Log::Warn("入力不可 or バレットタイム中");
    ChangeMode(value);
}

void Gear::OnFlick(Vec2 way) {
    if (!battle.run.IsInput() || !battle.run.IsRun() ||
        (battle.run.IsAuto() && battle.run.AutoSetting().gearSpeedType != freeGearSetting))
        return;

    // The larger axis wins: (-3, 1) is Accel and (1, -4) is Charge. An upward flick or an exact
    // diagonal such as (2, -2) does nothing.
    if (std::abs(way.x) > std::abs(way.y))
        RequestMode(way.x > 0 ? GearMode::Shield : GearMode::Accel);
    else if (-way.y > std::abs(way.x))
        RequestMode(GearMode::Charge);
}

GearMode Gear::SVToMode(int battleMode) {
    const bool isMode = battleMode >= ModeToCommon(GearMode::Accel) && battleMode <= ModeToCommon(GearMode::Shield);
    return isMode ? static_cast<GearMode>(battleMode - 1) : GearMode::Charge;
}

void Gear::SetGearGauge(int value, int max) {
    // The maximum is set first and kept at zero or above, since the clamp below needs a valid
    // upper bound.
    gaugeMax = static_cast<float>(std::max(max, 0));
    gaugeValue = std::clamp(static_cast<float>(value), 0.f, gaugeMax);
}

void Gear::AddGearGauge(float value) {
    gaugeValue = std::clamp(gaugeValue + value, 0.f, gaugeMax);
}

int Gear::GearGauge() const {
    return BattleRule::ToInt(std::ceil(gaugeValue));
}

void Gear::IgnitionBulletMode() {
    // After a Bullet Time that was cut short, mode still says BulletTime, and no new one starts
    // until the mode has changed.
    if (!battle.run.IsInput() || mode == GearMode::BulletTime || !IsFull()) return;
    elapsed = 0;
    isBulletTime = true;
    isBulletReady = false;
    ++useBulletTimeNum;
    Shift(GearMode::BulletTime);
    for (EnemyUnit* enemy : battle.units.GetEnemyUnit()) enemy->ViewSign(false);
    battle.view.BulletTimeStarted.Fire();
}

void Gear::CooldownBulletTime() {
    if (!std::exchange(isBulletTime, false)) return;
    elapsed = 0;
    for (EnemyUnit* enemy : battle.units.GetEnemyUnit()) enemy->ViewSign(true);
    battle.view.BulletTimeEnded.Fire();
}

const Gear::Speeds& Gear::CurrentSpeeds() const {
    static constexpr Speeds normal;
    static constexpr Speeds afterBulletTime{
        .playerAction = 4, .playerMotion = 2.5f, .cutIn = 2.5f, .damageDisplay = 2.5f};
    if (isBulletTime) return bulletSpeeds;
    // BulletTime without isBulletTime is what an early CooldownBulletTime leaves: the party stays
    // fast, and the enemies are back at normal speed.
    return mode == GearMode::Accel ? accelSpeeds : mode == GearMode::BulletTime ? afterBulletTime : normal;
}

float Gear::GetAcceleration(BattleSide side) const {
    return side == BattleSide::Enemy ? CurrentSpeeds().enemyAction : CurrentSpeeds().playerAction;
}

float Gear::GetMotionAcceleration(BattleSide side) const {
    return side == BattleSide::Enemy ? CurrentSpeeds().enemyMotion : CurrentSpeeds().playerMotion;
}

} // namespace orvane
