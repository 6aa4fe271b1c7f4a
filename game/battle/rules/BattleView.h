#pragma once

#include "engine/base/Signal.h"
#include "game/battle/rules/BattleTypes.h"

#include <string>

namespace orvane {

class EnemyUnit;
class SupportActionMember;
class UnitBase;
struct Enhance;
struct MotionEvent;

// Something that has just happened to a unit: one number, with its effect and its sound.
struct BattleHit {
    enum class Kind {
        Damage,
        LateDamage,  // The enemies are beaten already, so that it is only heard.
        Invincible,  // The invincible time took it.
        Shield,      // The party's shield took all of it.
        ShieldBreak, // The shield took `value` and broke; a `Damage` with the rest follows at once.
        Heal,
        ItemHeal, // A number alone, without the effect.
        Buff,
        RemovalBuff,
        RemovalDebuff,
        Miss,
    };

    Kind kind;
    const UnitBase& target;
    int value = 0;
    BattleElement element = BattleElement::None;
    ElementRelation relation = ElementRelation::Normal;
    bool isCritical = false;
    bool isSmash = false;
    const Enhance* enhance = nullptr;   // Of a `Buff`.
    const UnitBase* attacker = nullptr; // None for a Clock Break or an item.
};

// All that the rules of a battle say to whoever shows it. Only moments are announced; what lasts (HP, gauges,
// cool-downs, buffs, the target, an attack sign) is read from the `BattleContainer` each frame. The rules play no sound
// and make no effect, and with nobody listening a battle runs all the same.
//
//     battle.view.HitLanded.Connect(this, [this](const BattleHit& hit) { ShowNumber(hit); });
struct BattleView {
    // Units. One that has left stays readable until the battle is gone.
    Signal<UnitBase&> UnitAdded;
    Signal<UnitBase&> UnitFell;      // Its HP ran out and it leaves, in its "damage" pose.
    Signal<UnitBase&> UnitDiscarded; // It is gone at once: beaten before the battle, or a replaced partner's support.
    Signal<UnitBase&> MotionStarted; // Also when the same one begins again; see `UnitMotion`.
    Signal<UnitBase&, const MotionEvent&> MotionEventPassed; // Its "effect" and "se" events.
    Signal<const UnitBase&, VoiceSituation> Spoke;

    // Turns.
    Signal<UnitBase&> ReceptionOpened; // A member waits for a tap: the circle.
    Signal<UnitBase&> TapRefused;      // A tap in Charge mode on a member who is not waiting.
    Signal<UnitBase&> GearCharged;     // A member's special attack in Charge mode has fed the gear gauge.
    Signal<UnitBase&> FinisherStarted; // A special attack that will beat its target: the large cut-in, if wanted.
    // An enemy's attack lands in so many seconds: the white flash. Not in Bullet Time.
    Signal<EnemyUnit&, float> AttackForetold;

    // Hits.
    Signal<const BattleHit&> HitLanded;
    Signal<> Overkilled;           // Once in a battle.
    Signal<int> BulletDamageAdded; // To the total of the running Bullet Time; never 0.

    // Support actions. The member's unit is to be seen only between the last two.
    Signal<SupportActionMember&> SupportReady;
    Signal<SupportActionMember&> SupportStarted;
    Signal<SupportActionMember&> SupportEnded;
    Signal<int> StampReceived; // With the stamp's id.

    // The gear and the gauges.
    Signal<> GearStarted;                          // At the start, and again after a continue.
    Signal<GearMode, GearMode> GearModeChanged;    // From, to.
    Signal<const std::string&> GearAbilityApplied; // With its name.
    Signal<> BulletTimeStarted;                    // After the change of mode.
    Signal<> BulletTimeEnded;
    Signal<> InvincibleTimeEnded;

    // Clock Break. Whoever listens to the first must call `ClockBreakDaemon::EndPhase` when a phase has been shown.
    Signal<ClockBreakStatus> ClockBreakPhaseBegan; // `None` when it is over.
    Signal<bool> ClockBreakSelectionChanged;       // True: a member was chosen; false: taken back.

    // The run.
    Signal<> Begun; // Once, not after a continue.
    Signal<bool> PauseChanged;
    Signal<> EscapeStarted;
    // The enemy side is beaten. Whoever listens shows its end and the drop, then calls `BattleRun::Win`.
    Signal<> EnemiesFell;
    Signal<> Finished;  // `BattleRun::Result` tells how.
    Signal<> Continued; // A fallen party has been restored.
};

} // namespace orvane
