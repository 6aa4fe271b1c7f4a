#pragma once

#include "engine/scene/Node.h"
#include "game/battle/rules/BattleTypes.h"

#include <vector>

namespace orvane {

class BattleContainer;
class EffectManager;
class Gesture;
class UnitBase;
class UnitFigure;
class UnitMarks;
struct MotionEvent;

// The figures of all units, in their slots below the field's part "Unit". They come and go with the rules' units, play
// the effects and sounds of their motions, and take the player's taps.
class FieldUnits : public Component {
public:
    FieldUnits(BattleContainer& battle, EffectManager& effects) : battle(battle), effects(effects) {}

    // Also of one that has left.
    UnitFigure& FigureOf(const UnitBase& unit) const;

    void ShowMarks(BattleSide side);
    void HideMarks(const UnitBase& unit);
    // It bursts and fades, unless it has gone already.
    void ShowFall(const UnitBase& unit);
    void ShowPartyFall();
    void ShowPartyEscape();

    // Once a frame, after the rules.
    void Follow();

    void OnCreate() override;

private:
    struct Shown {
        const UnitBase* unit;
        Handle<UnitFigure> figure;
        Handle<UnitMarks> marks; // Support members have none.
    };

    // Null for a unit that has not been announced.
    const Shown* Find(const UnitBase& unit) const;
    void Add(const UnitBase& unit);
    Node& PlaceSlot(const UnitBase& unit);
    void ListenForTaps(UnitFigure& figure);
    void Discard(const UnitBase& unit);
    void ShowPartyReturn();
    void PlayMotion(const UnitBase& unit);
    Handle<UnitFigure> TargetOf(const UnitBase& unit) const;
    void PlayLink(const UnitBase& unit, const MotionEvent& event);
    void OrderByFeet();

    BattleContainer& battle;
    EffectManager& effects;
    std::vector<Shown> shown; // In the order in which they came, which is the same whenever a seed is played.
    Handle<Gesture> gesture;
    int heroCount = 0;
    int enemyCount = 0;
};

} // namespace orvane
