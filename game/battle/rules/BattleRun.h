#pragma once

#include "game/battle/rules/BattleTypes.h"
#include "game/data/settings/OptionSetting.h"

#include <optional>

namespace orvane {

class BattleContainer;
namespace api {
struct BattleContinue;
}

// A battle from its first turn to its result: the order of a frame, pauses, auto play, the escape, and who has won. In
// co-op it decides only the party's fall; the rest is the room's.
class BattleRun {
public:
    using AutoSettings = OptionSetting::GameOptionParamBattleAutoSetting;

    static constexpr float escapeTime = 3; // Seconds.

    explicit BattleRun(BattleContainer& battle) : battle(battle) {}

    // After the opening, and again after `Continue`.
    void Start();
    // Restores a fallen party with what the server has granted.
    void Continue(const api::BattleContinue& granted);
    // Ends the battle once the fall of the enemies has been shown.
    void Win();
    // Ends it from outside, also after the party's fall. Enemies without HP leave the field.
    void Conclude(BattleResult::EndState endState);

    bool IsRun() const { return isRun; }
    bool IsPause() const { return isPause; }
    bool IsEscaping() const { return isEscaping; }
    // From the end of a run until it starts again.
    const std::optional<BattleResult>& Result() const { return result; }

    // Whether the player may act. A hold lasts until it is freed, or until the next start or end of a pause.
    bool IsInput() const { return isInput; }
    void HoldInput() { isInput = false; }
    void FreeInput() { isInput = true; }

    // Whether the player may pause or switch auto play now.
    bool CanPause() const;
    // Either may be called twice.
    void Pause();
    void PauseRelease();

    bool IsAuto() const { return isAuto; }
    const AutoSettings& AutoSetting() const { return autoSetting; }
    // Both put the gear into the mode of the settings while auto play is on.
    void SetAuto(bool isOn);
    void SetAutoSetting(const AutoSettings& setting);

    // The tap on the guardian: only with a full gauge and while the player may act.
    void ClockBreak();
    // Releases a pause. The party leaves after `escapeTime`, unless it falls before.
    void StartEscape();

    bool HaveEnemiesFallen() const { return phase == Phase::EnemiesFallen; }

    // `BattleContainer` calls it.
    void Update(float delta);

private:
    enum class Phase { Idle, Fighting, EnemiesFallen };

    void Fight(float delta);
    bool ExecuteEnemyHp(float delta);
    void StopAtEnemiesFall();
    void Finish(BattleResult::EndState endState);
    void FollowAutoGear();
    void UnleashClockBreak();

    BattleContainer& battle;
    Phase phase = Phase::Idle;
    bool hasStarted = false;
    bool isRun = false;
    bool isInput = false;
    bool isPause = false;
    bool isEscaping = false;
    bool isConclusion = false; // The party has fallen: no more damage counts.
    std::optional<BattleResult> result;

    bool isAuto = false;
    AutoSettings autoSetting;

    double escapingFor = 0;
    GearMode modeBeforeEscape = GearMode::Charge;
};

} // namespace orvane
