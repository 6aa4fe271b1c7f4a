/*
 * Gives the units of a battle their figures, marks and taps, and turns the signals of the battle's
 * view into motions, effects and sounds. Add makes one entry in the shared list for each unit, and
 * the other methods look figures up there, so a unit has to be added before it can fall, be
 * discarded or pass a motion event. Taps go the other way, from a slot's collider to the rules.
 * Follow then brings figures, marks and drawing depths up to date, in that order.
 */
#include "game/battle/field/units/FieldUnits.h"

#include "engine/base/FindOrNull.h"
#include "engine/scene/Part.h"
#include "engine/ui/Collider.h"
#include "game/battle/field/EffectManager.h"
#include "game/battle/field/units/SkeletonEventLinkerParam.h"
#include "game/battle/field/units/UnitFigure.h"
#include "game/battle/field/units/UnitMarks.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/EnemyUnit.h"
#include "game/battle/rules/units/PlayerUnit.h"
#include "game/framework/input/Gesture.h"
#include "game/media/sound/AppSound.h"

namespace orvane {
namespace {

constexpr int slotsASide = 3;
constexpr float heroHeight = 260; // What the effects on a unit are drawn for.
// Its centre lies 290 / 2 - 30 = 115 above the slot's origin, so it reaches from 30 below to 260
// above, which is heroHeight.
constexpr Vec2 heroTapBox{170, 290};
constexpr Vec2 smallestTapBox{150, 180};
constexpr float leapDepth = -20;     // Before all who stand, and before their effects.
constexpr float neighbourhood = 300; // Further apart, two do not overlap.

} // namespace

void FieldUnits::OnCreate() {
    // Add registers taps on it, so it has to exist before the first unit is added.
    gesture = GetNode().Add<Gesture>();
    effects.PreLoad("ReveseAura", "ClockBreakAura", "eff_120");
    for (const auto& unit : battle.units.All()) {
        Add(*unit);
        // A unit that GetUnit does not find still gets a figure, hidden at once, because FigureOf
        // throws for a unit without one.
        if (!unit->IsSupport() && !battle.units.GetUnit(unit->MemberId())) Discard(*unit);
    }

    BattleView& view = battle.view;
    view.UnitAdded.Connect(this, [this](UnitBase& unit) { Add(unit); });
    view.UnitFell.Connect(this, [this](UnitBase& unit) { ShowFall(unit); });
    view.UnitDiscarded.Connect(this, [this](UnitBase& unit) { Discard(unit); });
    view.Continued.Connect(this, [this] { ShowPartyReturn(); });
    view.MotionStarted.Connect(this, [this](UnitBase& unit) { PlayMotion(unit); });
    view.MotionEventPassed.Connect(this, [this](UnitBase& unit, const MotionEvent& event) { PlayLink(unit, event); });
    view.AttackForetold.Connect(this, [this](EnemyUnit& unit, float seconds) { FigureOf(unit).SetUnitFlush(seconds); });
}

const FieldUnits::Shown* FieldUnits::Find(const UnitBase& unit) const {
    return FindOrNull(shown, &unit, &Shown::unit);
}

UnitFigure& FieldUnits::FigureOf(const UnitBase& unit) const {
    const Shown* each = Find(unit);
    if (!each) throw std::out_of_range("a unit has no figure");
    return *each->figure;
}

// Coming

void FieldUnits::Add(const UnitBase& unit) {
    Shown& added = shown.emplace_back(&unit);
    Node& node = PlaceSlot(unit).AddChild("Figure");
    added.figure = node.Add<UnitFigure>(unit);
    // A support unit gets neither marks nor taps. Its marks stay empty, which is why the other
    // methods test them before use.
    if (unit.IsSupport()) return added.figure->SetOpacity(0);

    added.marks = Part<Node>(GetNode(), "Marks")->AddChild("UnitMarks").Add<UnitMarks>(battle, *added.figure);
    ListenForTaps(*added.figure);
}

// The template knows the places. An opening moves the enemies to those of their records.
Node& FieldUnits::PlaceSlot(const UnitBase& unit) {
    const std::string_view side = unit.IsEnemy() ? "Enemy" : "Player";
    if (unit.IsSupport()) return *Part<Node>(GetNode(), fmt::format("Unit/{}/Support", side));
    // Each call takes the next place on its side, so a unit should pass here only once. From the
    // fourth on they share the last place: min(4, 3) leads to Enemy003.
    const int number = std::min(++(unit.IsEnemy() ? enemyCount : heroCount), slotsASide);
    return *Part<Node>(GetNode(), fmt::format("Unit/{0}/{0}{1:03}", side, number));
}

void FieldUnits::ListenForTaps(UnitFigure& figure) {
    Node& slot = figure.Slot();
    if (slot.Get<Collider>()) return;
    const int memberId = figure.Unit().MemberId();
    if (figure.Unit().IsEnemy()) {
        // The box takes four fifths of the width and the full height, but never less than the
        // smallest box. Bounds of 300 by 400 give 240 by 400, and bounds of 100 by 100 give 150 by
        // 180.
        const Vec2 size = figure.RestBounds().Size();
        slot.Add<Collider>(figure.RestBounds().Center(),
                           Vec2{std::max(size.x * 0.8f, smallestTapBox.x), std::max(size.y, smallestTapBox.y)});
        gesture->AddEventListener(&slot, GestureEvent::OnTap,
                                  {this, [this, memberId](const TouchStatus&) { battle.units.TargetSet(memberId); }});
    } else {
        // Not by their bounds: hair and weapons would take the taps that are meant for a neighbour.
        slot.Add<Collider>(Vec2{0, heroTapBox.y / 2 - 30}, heroTapBox);
        gesture->AddEventListener(&slot, GestureEvent::OnTap, {this, [this, memberId](const TouchStatus&) {
                                                                   battle.clockBreak.SelectMember(memberId);
                                                               }});
    }
}

void FieldUnits::ShowMarks(BattleSide side) {
    for (const Shown& each : shown)
        if (each.marks && each.unit->Side() == side) each.marks->Show();
}

// Brings the heroes back after a continue, undoing what ShowFall did to them: they fade in again
// and their marks return. Their colliders need no care, since HideMarks turns off only those of
// enemies.
void FieldUnits::ShowPartyReturn() {
    battle.units.SetPlayerActionAll("wait");
    for (const PlayerUnit* hero : battle.units.GetPlayerUnits()) {
        FigureOf(*hero).SetUnitAlphaFade(true);
        effects.AddEffect("ReveseAura", FigureOf(*hero).Slot());
    }
    ShowMarks(BattleSide::Player);
}

// Going

void FieldUnits::HideMarks(const UnitBase& unit) {
    // This throws for an unknown unit, so the result of Find below cannot be null.
    UnitFigure& figure = FigureOf(unit);
    if (const auto& marks = Find(unit)->marks) marks->Hide();
    figure.EndUnitFlush();
    // A beaten enemy must not take the taps on one that stands behind it.
    if (const auto collider = figure.Slot().Get<Collider>(); collider && unit.Side() == BattleSide::Enemy)
        collider->SetEnabled(false);
}

// Hides the unit at once, where ShowFall fades it out with a burst.
void FieldUnits::Discard(const UnitBase& unit) {
    HideMarks(unit);
    FigureOf(unit).SetOpacity(0);
}

void FieldUnits::ShowFall(const UnitBase& unit) {
    UnitFigure& figure = FigureOf(unit);
    // A figure that is not shown gets no burst, fade or sound.
    if (!figure.IsShown()) return;
    HideMarks(unit);
    figure.SetUnitAlphaFade(false);
    const Vec2 feet = figure.GetNode().LocalPosition();
    // The burst starts from the figure's own position, which may be away from the middle of its
    // slot. It grows with figures taller than 260, so one of 520 gets it at twice the size, but it
    // does not shrink for smaller ones.
    if (const Handle<Node> burst = effects.AddEffect("ExiEnemyOut", figure.Slot(), {feet.x, feet.y, -30}))
        burst->SetScale(std::max(figure.RestBounds().max.y / heroHeight, 1.f));
    if (unit.IsEnemy()) AppSound::PlaySe("se_2190_010_battle_enemy_out", "QuestBattle");
}

void FieldUnits::ShowPartyFall() {
    battle.units.SetPlayerActionAll("damage");
    for (const PlayerUnit* hero : battle.units.GetPlayerUnits()) ShowFall(*hero);
}

void FieldUnits::ShowPartyEscape() {
    for (const PlayerUnit* hero : battle.units.GetPlayerUnits()) {
        // The effect hangs in the slot and not on the figure, so hiding the figure right after
        // leaves it visible.
        effects.AddEffect("SupportOut", FigureOf(*hero).Slot(), {0, 0, -30});
        Discard(*hero);
    }
}

// Motions

void FieldUnits::PlayMotion(const UnitBase& unit) {
    if (!Find(unit)) return; // A unit waits from its making, before it is announced.
    const Handle<UnitFigure> target = TargetOf(unit);
    // Counts the others that leap at the same target, which the figure is told along with the
    // places that are taken.
    const auto others = std::ranges::count_if(
        shown, [&](const Shown& each) { return each.unit != &unit && each.figure->IsLeapingAt(target); });
    std::vector<float> taken;
    // The unit's own slot and that of its target are left out, and so are figures that are not
    // shown.
    for (const Shown& each : shown)
        if (each.unit != &unit && each.figure != target && each.figure->IsShown())
            taken.push_back(each.figure->Slot().WorldPosition().x);
    FigureOf(unit).PlayMotion(target, static_cast<int>(others), taken);
}

// The first opponent at whom its action is aimed.
Handle<UnitFigure> FieldUnits::TargetOf(const UnitBase& unit) const {
    // Nobody is aimed at during a clock break, so PlayLink then puts even an aimed effect in the
    // unit's own slot.
    if (battle.clockBreak.IsClockBreak()) return nullptr;
    for (const ActionData& action : unit.ActionDatas()) {
        const UnitBase* target = battle.units.GetUnit(action.target);
        const bool isBlow = action.category == ActionData::ActionCategory::Damage ||
                            action.category == ActionData::ActionCategory::Miss;
        // Passes over other kinds of action, targets on the unit's own side and targets that are
        // not found.
        if (isBlow && target && target->IsEnemy() != unit.IsEnemy()) return FigureOf(*target);
    }
    return nullptr;
}

void FieldUnits::PlayLink(const UnitBase& unit, const MotionEvent& event) {
    const UnitFigure& figure = FigureOf(unit);
    const auto* link = figure.Links().GetEventLinkerParam(event.text, event.number);
    if (!link || link->path.empty()) return;
    if (link->type == "se") {
        // An event with the number 0 makes no sound, even when a link for it exists.
        if (event.number != 0) AppSound::PlaySe(link->path, "QuestBattle");
        return;
    }

    const bool isAimed = link->target == SkeletonEventLinkerParam::TargetType::Enemy;
    // An aimed effect without a target falls through to the unit's own slot below.
    if (const Handle<UnitFigure> target = isAimed ? TargetOf(unit) : nullptr) {
        const Vec2 place = target->Feet() + link->offset;
        effects.AddEffect(link->path, EffectLayer::Front, {place.x, place.y}, nullptr, !unit.IsEnemy());
        return;
    }
    // In the slot, so that a trail stays where it was drawn when its figure leaps away.
    const Vec2 scale = figure.Model().Scale();
    // The offset follows the scale of the model: 40 at a scale of 0.5 becomes 20.
    const Vec2 place = figure.GetNode().LocalPosition() + link->offset * scale;
    const float depth = figure.GetNode().Z() - 10;
    if (const Handle<Node> effect = effects.AddEffect(link->path, figure.Slot(), {place.x, place.y, depth}))
        effect->SetScale(scale);
}

// Marks come after their own figure, and depths come last because they depend on where all the
// feet are now.
void FieldUnits::Follow() {
    for (const Shown& each : shown) {
        each.figure->Follow();
        if (each.marks) each.marks->Follow();
    }
    OrderByFeet();
}

// Whoever has left its slot is drawn over all others, but for those around it whose feet are nearer.
void FieldUnits::OrderByFeet() {
    const auto depthOf = [](const UnitFigure& figure) { return figure.Slot().Z() + figure.GetNode().Z(); };
    std::vector<UnitFigure*> away;
    // Figures in their slots go back to 0 before the second loop, which reads their depths.
    for (const Shown& each : shown) {
        if (each.figure->IsAway())
            away.push_back(&*each.figure);
        else
            each.figure->GetNode().SetZ(0);
    }
    // The lowest feet come first, so a nearer figure already has its depth for this frame when
    // those behind it are placed.
    std::ranges::stable_sort(away, {}, [](const UnitFigure* figure) { return figure->Feet().y; });
    for (UnitFigure* figure : away) {
        float depth = leapDepth;
        for (const Shown& each : shown) {
            const Vec2 apart = each.figure->Feet() - figure->Feet();
            // Lower feet are nearer, and a greater depth is drawn further back. If two figures
            // have leapt side by side with feet at 10 and 40, the first gets -20 and the second
            // -19.99, just behind it.
            if (each.figure->IsShown() && apart.y < 0 && std::abs(apart.x) < neighbourhood)
                depth = std::max(depth, depthOf(*each.figure) + 0.01f);
        }
        // The figure hangs below its slot, so the slot's own depth is taken off: for -20 in a slot
        // at 5 it is set to -25.
        figure->GetNode().SetZ(depth - figure->Slot().Z());
    }
}

} // namespace orvane
