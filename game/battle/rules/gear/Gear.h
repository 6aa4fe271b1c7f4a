#pragma once

#include "engine/base/Geometry.h"
#include "game/battle/rules/BattleTypes.h"

namespace orvane {

class BattleContainer;

// The party's gear. Accel makes the party fast, Charge fills the gauge, and Shield lets the guardian's shield take the
// hits. A full gauge buys Bullet Time: for seven seconds the party races while the enemies all but stand still.
class Gear {
public:
    using MODE = GearMode;

    static constexpr float SMASH_ADD_GAUGE_VALUE = 300;
    static constexpr float bulletContinuationTime = 7; // Seconds.

    // Takes its speeds from `BattleParameter`.
    explicit Gear(BattleContainer& battle);

    void GearStart();
    void GearPause() { isRun = false; }
    void GearRestart() { isRun = true; }
    bool IsRun() const { return isRun; }
    void Update(float delta);

    GearMode GetMode() const { return mode; }
    GearMode ModeOutsideBulletTime() const { return mode == GearMode::BulletTime ? prevMode : mode; }
    // In Bullet Time it only chooses the mode that will follow.
    void ChangeMode(GearMode value);
    // The player's wish, which is refused in Bullet Time and while input is off.
    void RequestMode(GearMode value);
    // The way of the finger, with y up: left is Accel, down Charge, right Shield.
    void OnFlick(Vec2 way);
    // As a `CommonConstant::BATTLE_MODE`.
    static int ModeToCommon(GearMode mode) { return static_cast<int>(mode) + 1; }

    // A gauge without a maximum is empty and never full.
    void SetGearGauge(int value, int max);
    void AddGearGauge(float value);
    int GearGauge() const; // Rounded up.
    float GaugeRatio() const { return gaugeMax > 0 ? gaugeValue / gaugeMax : 0; }

    bool IsBulletTimeReady() const { return isBulletReady; }
    bool GetBulletTime() const { return isBulletTime; }
    int GetUseBulletTimeNum() const { return useBulletTimeNum; }
    // The tap on the dial: only with a full gauge and while the player may act.
    void IgnitionBulletMode();
    // Cuts it short and leaves the mode as it is.
    void CooldownBulletTime();

    // Factors for the gain of action value, for motions, for cut-ins and for damage numbers.
    float GetAcceleration(BattleSide side) const;
    float GetMotionAcceleration(BattleSide side) const;
    float GetCutInAcceleration() const { return CurrentSpeeds().cutIn; }
    float GetDamageDispSpeedAcceleration() const { return CurrentSpeeds().damageDisplay; }

    // No caller yet.
    static GearMode SVToMode(int battleMode); // From a `CommonConstant::BATTLE_MODE`.
    void SetGearGaugeMax() { gaugeValue = gaugeMax; }

private:
    struct Speeds {
        float playerAction = 1, enemyAction = 1, playerMotion = 1, enemyMotion = 1, cutIn = 1, damageDisplay = 1;
    };

    const Speeds& CurrentSpeeds() const;
    bool IsFull() const { return gaugeMax > 0 && gaugeValue >= gaugeMax; }
    void Shift(GearMode value);
    void Drain();
    void ApplyGearAbility();

    BattleContainer& battle;
    Speeds accelSpeeds;
    Speeds bulletSpeeds;
    GearMode mode = GearMode::Charge;
    GearMode prevMode = GearMode::Charge;
    float gaugeValue = 0;
    float gaugeMax = 10000;
    double elapsed = 0; // Of the gauge's step, or of Bullet Time.
    bool isRun = false;
    bool isBulletTime = false;
    bool isBulletReady = false;
    int useBulletTimeNum = 0;
};

} // namespace orvane
