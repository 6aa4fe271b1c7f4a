#pragma once

#include "game/battle/rules/BattleTypes.h"

#include <vector>

namespace orvane {

class BattleContainer;
class UnitBase;

// The party's combination attack. The battle stands still, the player taps the members in the order of their turn,
// and together they strike every enemy. Its phases, and what ends each:
//
//     StartEffect      `EndPhase`
//     Input            everybody is chosen, auto play is on, or `EndPhase` says that the countdown is over
//     InputEndEffect   `EndPhase`, after the auras' flash and the cut-ins
//     Wait             half a second
//     Action           `EndPhase`, after the attack
//     Finish           the next frame, in which the damage lands
//
// With nobody to show them, the phases that wait for `EndPhase` take one frame.
class ClockBreakDaemon {
public:
    static constexpr float waitTime = 0.5f;   // Seconds.
    static constexpr float longestPhase = 20; // Then a phase ends even if its end was never reported.

    explicit ClockBreakDaemon(BattleContainer& battle) : battle(battle) {}

    // Does nothing while one runs. The gauge is the caller's to empty.
    void StartClockBreak();
    // Once a frame. Answers whether it still runs, and the battle must wait.
    bool Surveillance(float delta);
    // Does nothing unless that phase is on.
    void EndPhase(ClockBreakStatus phase);
    bool IsClockBreak() const { return status != ClockBreakStatus::None; }
    ClockBreakStatus Status() const { return status; }

    // Every tap on a member. It chooses the member or takes the choice back; outside of `Input` it is an attack's tap.
    void SelectMember(int memberId);
    const std::vector<const UnitBase*>& SelectedMembers() const { return selected; }

    // How well the chosen follow each other up to that place, from 0 to 4: one for each member after the first, and
    // two for one whose element beats that of the member before.
    int CombinationCount(int place) const;
    int Level() const;             // Of the attack's show, from 1 to 3.
    BattleElement Element() const; // The first member's.

private:
    void Enter(ClockBreakStatus next);
    bool IsPhaseOver() const;
    void CloseInput();
    void Strike();
    void Finish();

    BattleContainer& battle;
    ClockBreakStatus status = ClockBreakStatus::None;
    std::vector<const UnitBase*> selected;
    double phaseTime = 0;
    bool isPhaseShown = false;
};

} // namespace orvane
