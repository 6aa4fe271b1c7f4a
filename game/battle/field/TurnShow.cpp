/*
 * Connects the signals of a turn to effects at the units' places and to the large cut-in. Most of
 * these are started and then left to the effect manager. The circles are the exception: they are
 * kept by member id, opened by a signal, and checked by `Follow` in every frame against what the
 * rules are waiting for. A support member's figure is made visible on entrance and invisible on
 * exit.
 */
#include "game/battle/field/TurnShow.h"

#include "engine/scene/Pace.h"
#include "engine/scene/Part.h"
#include "game/battle/field/EffectManager.h"
#include "game/battle/field/SpecialCutInView.h"
#include "game/battle/field/numbers/DamageManager.h"
#include "game/battle/field/units/FieldUnits.h"
#include "game/battle/field/units/UnitFigure.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/UnitBase.h"
#include "game/data/settings/OptionSetting.h"
#include "game/ui/SupportActionLook.h"

namespace orvane {

void TurnShow::OnCreate() {
    const int heroCount = static_cast<int>(battle.units.GetPlayerUnits().size());
    // Needs the canvas layer to have its parent by now, and the party to be complete, because the
    // count of heroes settles how many small cut-ins are built.
    cutIns = effects.LayerNode(EffectLayer::Canvas).Add<SpecialCutInView>(heroCount);

    numbers = Part<DamageManager>(field, "Damage");

    BattleView& view = battle.view;
    view.ReceptionOpened.Connect(this, [this](UnitBase& hero) { OpenCircle(hero); });
    view.TapRefused.Connect(this, [this](UnitBase& hero) { AddAt("StandbyTapNot", hero); });
    view.GearCharged.Connect(this, [this](UnitBase& hero) { AddAt("StandbyTapFinisher", hero); });
    view.FinisherStarted.Connect(this, [this](UnitBase& unit) { ShowFinisher(unit); });
    view.Finished.Connect(this, [this] { cutIns->Hide(); }); // In co-op, others may have struck the last blow first.
    view.SupportStarted.Connect(this, [this](SupportActionMember& member) { ShowSupport(member); });
    view.SupportEnded.Connect(this, [this](SupportActionMember& member) {
        AddAt("SupportOut", member.Unit());
        // The figure stays and is merely made invisible; `ShowSupport` brings it back.
        units.FigureOf(member.Unit()).SetOpacity(0);
    });
}

// A circle says "tap me now", so it goes as soon as a tap would do nothing.
void TurnShow::Follow() {
    std::erase_if(circles, [this](const auto& entry) {
        const auto& [memberId, circle] = entry;
        if (battle.run.IsRun() && battle.actions.IsWaitingForInput(memberId)) {
            // During a clock break the circle stands still but remains, because the hero is still
            // waiting. The handle may be empty if the effect was missing or has ended.
            if (circle) Pace::Set(*circle, battle.clockBreak.IsClockBreak() ? 0 : 1);
            return false;
        }
        // Goes through the manager, which also forgets the effect; an empty handle does no harm
        // there.
        effects.DestroyEffect(circle);
        return true;
    });
}

// Placed at the unit's slot and not at its figure, in a layer of the field, so it does not move
// along with the unit.
Handle<Node> TurnShow::AddAt(std::string_view effect, const UnitBase& unit, bool isBehind) {
    const Vec2 place = units.FigureOf(unit).Slot().WorldPosition();
    return effects.AddEffect(effect, isBehind ? EffectLayer::Back : EffectLayer::Front, {place.x, place.y});
}

void TurnShow::OpenCircle(const UnitBase& hero) {
    // A hero has one circle at most: the entry is made empty on first use, and an older circle is
    // removed before the new one takes its place.
    Handle<Node>& circle = circles[hero.MemberId()];
    effects.DestroyEffect(circle);
    circle = AddAt("StandbyReception", hero, true);
    numbers->KeepBelow(circle);
}

// In Accel the whole party often goes for the last blow at once. One picture that stays beats three cut short.
void TurnShow::ShowFinisher(const UnitBase& unit) {
    // A finisher that starts while the large cut-in still plays gets none, and it is not made up
    // for later.
    if (OptionSetting::GetCutInSetting().ShowCutIn && !unit.IsEnemy() && !cutIns->IsLargePlaying())
        cutIns->ShowCutInLarge(unit.Character(), battle.gear.GetCutInAcceleration());
}

void TurnShow::ShowSupport(const SupportActionMember& member) {
    AddAt(SupportActionLook::Of(member.ActionType()).entrance, member.Unit());
    units.FigureOf(member.Unit()).SetOpacity(1);
}

} // namespace orvane
