#pragma once

#include "engine/base/Geometry.h"
#include "game/battle/field/units/AttackFlash.h"

#include <optional>
#include <span>

namespace orvane {

class BoneChaser;
class CharacterData;
class SkeletonEventLinkerParam;
class UnitBase;
struct Motion;

// The way of a close fighter to its target and back, timed to a motion: it lands just before the first strike and
// leaves after the last. It depends on the motion's time alone, so it keeps to every speed and every pause.
class FigureLeap {
public:
    // The motion must have a strike.
    explicit FigureLeap(const Motion& motion);

    // The share of the way that lies behind it, and how high it is, in units.
    float ShareAt(float time) const;
    float HeightAt(float time) const;

private:
    Vec2 out; // From, until, in seconds of the motion.
    Vec2 back;
};

// The figure of one unit with its shadow, on a node of its own inside the unit's slot. It mirrors the motion that the
// rules play, and adds what is only looks: the leap to a target, the flinch, the warning flash and the fades.
class UnitFigure : public Component {
public:
    // The template "SkeletonModel" of the character's archive. A missing one is logged and gives an empty skeleton.
    static Skeleton& BuildModel(const CharacterData& character, Node& parent);

    explicit UnitFigure(const UnitBase& unit) : unit(unit) {}

    const UnitBase& Unit() const { return unit; }
    Node& Slot() const { return *GetNode().Parent(); }
    Node& Model() const;
    const SkeletonEventLinkerParam& Links() const { return *links; }
    BoneChaser& Chaser() const { return *chaser; }

    // In the world, as it stands now.
    Vec2 Feet() const { return GetNode().WorldPosition(); }
    Vec2 Middle() const;
    // What it covers while it waits, around its slot's pivot.
    Rect RestBounds() const { return restBounds; }

    // The unit's motion has begun. A close fighter leaps at `target`, if it has one, and stops behind the `rank`
    // others who are on their way there, beside whoever stands at one of the places that are `taken`.
    void PlayMotion(Handle<UnitFigure> target = nullptr, int rank = 0, std::span<const float> taken = {});
    bool IsLeapingAt(const Handle<UnitFigure>& target) const { return leap && leapTarget == target; }
    bool IsAway() const { return away != Vec2{}; }
    // It flashes and is knocked back, whatever it is doing. 1 is an ordinary blow.
    void Flinch(float strength);
    void SetUnitFlush(float seconds) { warning.Begin(seconds); }
    void EndUnitFlush() { warning.End(); }
    // From 0 to 1: how far it has turned into a white shape.
    void SetWhite(float share) { white = share; }

    // Over a second.
    void SetUnitAlphaFade(bool isFadeIn) { opacityGoal = isFadeIn; }
    void SetOpacity(float value);
    bool IsShown() const { return opacityGoal > 0; }

    // Once a frame, after the rules.
    void Follow();

    void OnCreate() override;

private:
    void ChooseSkin();
    void AddShadow();
    void FollowMotion();
    void Move();
    float FreeGap(float wished, std::span<const float> taken) const;
    Vec2 WayToTarget() const;

    const UnitBase& unit;
    Handle<Skeleton> skeleton;
    Handle<SkeletonEventLinkerParam> links;
    Handle<BoneChaser> chaser;
    Rect restBounds;

    std::optional<FigureLeap> leap;
    Handle<UnitFigure> leapTarget;
    float leapGap = 0; // How far from its target it lands.
    Vec2 way;          // Of the whole leap, in the slot's units.
    Vec2 away;         // How far from its slot it is.
    AttackFlash warning;
    float flinch = 0;
    float white = 0;
    float opacityGoal = 1;
};

} // namespace orvane
