/*
 * Joins the gear's rules to the HUD in both directions. Flicks on the field and input from the
 * dial meet in GearShow::OnFlick, which passes them to the gear; the dial shows another mode only
 * when the battle signals it. Follow reads readiness and the gauge from the gear and swaps an
 * effect only when its state differs from the last one. GearDial, also defined here, draws the
 * modes and reports directions through Flicked.
 */
#include "game/battle/field/gear/GearShow.h"

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/scene/ElementType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/battle/field/EffectManager.h"
#include "game/battle/field/units/FieldUnits.h"
#include "game/battle/field/units/UnitFigure.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/framework/input/Gesture.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/ui/Button.h"
#include "game/ui/Particles.h"

namespace orvane {

// The gear's dial in the HUD, on the template "ChronoGear": the sign of the present mode, and round it the three guides
// that show which way to flick. A tap on a guide is as good as that flick.
class GearDial : public Component {
public:
    // BindParts finds these nodes under the dial, so the names must match the template letter for
    // letter.
    struct Parts {
        Part<Image> mode{"modeeffect"};
        Part<Node> guide{"GearGuide"};
        Part<Node> ability{"GearAbillity"};
        Part<Text> abilityName{"GearAbillityName"};
    };

    // With the way of the finger.
    Signal<Vec2> Flicked;

    // In Bullet Time the guides fade, because the mode cannot be changed then.
    void ShowMode(GearMode mode);
    // A ring on that mode's guide.
    void MarkChange(GearMode mode);
    void SetGearAbilityName(std::string_view name);
    void FadeInAnimation();
    void FadeOutAnimation();

    // Open to GearShow, which needs the sign's place as the goal of the flying sign in ShowChange.
    Node& ModeSign() const { return parts.mode.GetNode(); }

    void OnCreate() override;

private:
    Parts parts;
    bool areGuidesFaded = false;
};

namespace {

const auto gearDialElement = ElementType::Behaviour<GearDial>("GearDial");
const auto gearDialCheck = PartsCheck::Of<GearDial::Parts>(Archives::battleUi, "ChronoGear");

// One row for each mode a player can flick to. Bullet Time has none, so code that looks a mode up
// here must deal with it first.
struct Guide {
    GearMode mode;
    const char* name; // Of its button, and in the dial's sprites.
    const char* word; // In the names of what marks a change.
    Vec2 way;
};
constexpr Guide guides[] = {{GearMode::Accel, "accel", "Accel", {-1, 0}},
                            {GearMode::Charge, "charge", "Charge", {0, -1}},
                            {GearMode::Shield, "shield", "Shield", {1, 0}}};

// The gauge round the clock: its radius, and its ends in degrees counter-clockwise from the top.
constexpr float gaugeRadius = 78;
// The ends lie at 55.8 and 304.2 degrees, which leaves a gap of 55.8 degrees on either side of the
// top.
constexpr float gaugeStart = 0.155f * 360;
constexpr float gaugeEnd = 0.845f * 360;

} // namespace

void GearDial::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    for (const Guide& guide : guides)
        Part<Button>(GetNode(), guide.name)->Clicked.Connect(this, [this, way = guide.way] { Flicked.Fire(way); });

    // The field hears no flick that begins on a button, and the dial is where players try it first.
    Gesture& gesture = GetNode().Add<Gesture>();
    gesture.yieldsToWidgets = false;
    // The vector is the finger's whole path, while a guide's tap sends length 1; only the
    // direction is comparable.
    gesture.AddEventListener(
        &GetNode(), GestureEvent::OnFlick,
        {this, [this](const TouchStatus& touch) { Flicked.Fire(touch.nowPosition - touch.startPosition); }});
}

void GearDial::ShowMode(GearMode mode) {
    const bool isBulletTime = mode == GearMode::BulletTime;
    // The flag holds the last state, so "Bullet" plays forward on entering Bullet Time, backward
    // on leaving it, and not between other modes.
    if (std::exchange(areGuidesFaded, isBulletTime) != isBulletTime)
        (isBulletTime ? PlayNamed : PlayNamedReverse)(*parts.guide, "Bullet", nullptr, TweenScope::Node);
    PlayNamed(ModeSign(), "Change", nullptr, TweenScope::Node);
    if (isBulletTime) return parts.mode->SetSprite("battle_ChronoGear_BT");

    // For Charge the dial gets "battle_ChronoGear_charge", the guide of Charge
    // "battle_ChronoGear_chargeon", and that of Accel "battle_ChronoGear_acceloff".
    for (const Guide& guide : guides) {
        const std::string sprite = fmt::format("battle_ChronoGear_{}", guide.name);
        if (guide.mode == mode) parts.mode->SetSprite(sprite);
        Part<Image>(*parts.guide, guide.name + std::string("/Sign"))
            ->SetSprite(sprite + (guide.mode == mode ? "on" : "off"));
    }
}

void GearDial::MarkChange(GearMode mode) {
    for (const Guide& guide : guides) {
        const Part<Node> marker(GetNode(), fmt::format("change{}", guide.word));
        marker.SetActive(false); // It plays whenever it is shown.
        marker.SetActive(guide.mode == mode);
    }
}

void GearDial::SetGearAbilityName(std::string_view name) {
    parts.abilityName->SetText(name);
    // A panel already on show is switched off first, so that a new name activates it again; an
    // empty name keeps it hidden.
    parts.ability.SetActive(false);
    parts.ability.SetActive(!name.empty());
}

void GearDial::FadeInAnimation() {
    PlayNamed(*parts.guide, "Begin", nullptr, TweenScope::Node);
}

void GearDial::FadeOutAnimation() {
    PlayNamed(*parts.guide, "End", nullptr, TweenScope::Node);
}

void GearShow::OnCreate() {
    dial = Part<GearDial>(canvas, "ChronoGear");
    clock = *Part<Node>(canvas, "LimitTime");
    // A child of the clock, so the position that Follow computes is relative to the clock, and the
    // sparks on it move along.
    tip = clock->AddChild("GaugeUpEffectPosition");

    field.Add<Gesture>().AddEventListener(
        nullptr, GestureEvent::OnFlick,
        {this, [this](const TouchStatus& touch) { OnFlick(touch.nowPosition - touch.startPosition); }});
    dial->Flicked.Connect(this, [this](Vec2 way) { OnFlick(way); });

    BattleView& view = battle.view;
    // The first mode is shown directly, without the sound and flying sign of ShowChange.
    view.GearStarted.Connect(this, [this] {
        dial->ShowMode(battle.gear.GetMode());
        dial->FadeInAnimation();
    });
    view.Finished.Connect(this, [this] { dial->FadeOutAnimation(); });
    view.GearModeChanged.Connect(this, [this](GearMode from, GearMode to) { ShowChange(from, to); });
    view.GearAbilityApplied.Connect(this, [this](const std::string& name) { dial->SetGearAbilityName(name); });
    view.GearCharged.Connect(this, [this](UnitBase& hero) { SendSparks(hero); });
}

void GearShow::OnFlick(Vec2 way) {
    // Checked where both sources of input meet, so the lock holds for the field and the dial
    // alike. It counts only during the initial tutorial.
    if (IsInitialTutorialRunning() && GlobalMemoryData::TutorialManager()->isLockModeChange)
        return Log::Debug("[TUTORIAL]初期チュートリアル中でギア切り替えにロックがかかっている");
    battle.gear.OnFlick(way);
}

void GearShow::Follow() {
    const Gear& gear = battle.gear;
    // Once the battle stops running this turns false, which also removes the call to ignite.
    const bool isReady = battle.run.IsRun() && gear.IsBulletTimeReady();
    if (std::exchange(wasReady, isReady) != isReady) {
        effects.DestroyEffect(readyCall);
        if (isReady) readyCall = effects.AddEffect("BulletTimeIgnitionEffect", *clock);
    }

    // The tip sparkles only while the gauge can grow: not when it is ready, in Bullet Time or
    // outside a running battle.
    const bool isFilling = battle.run.IsRun() && !isReady && !gear.GetBulletTime();
    const std::string_view sparks = !isFilling                           ? ""
                                    : gear.GetMode() == GearMode::Charge ? "GearGaugeUpCharge"
                                                                         : "GearGaugeUpAccelShield";
    // The names are compared, not the modes: Accel and Shield share their sparks, so a change
    // between them keeps the effect, while Charge swaps it.
    if (std::exchange(tipSparksName, sparks) != sparks) {
        effects.DestroyEffect(tipSparks);
        if (isFilling) tipSparks = effects.AddEffect(sparks, *tip);
    }
    // Turns the upward axis by the gauge's angle and stretches it to the radius. A ratio of 0.5
    // gives 180 degrees, so the tip is at (0, -78), straight below the clock's centre.
    tip->SetLocalPosition(Transform::From({}, Lerp(gaugeStart, gaugeEnd, gear.GaugeRatio())).yAxis * gaugeRadius);
}

void GearShow::ShowChange(GearMode from, GearMode to) {
    // The order of GearMode's values picks the sound, so reordering them would change which one
    // plays.
    PlaySe(from < to ? AppSound::se_battle_gear_down : AppSound::se_battle_gear_up);
    dial->ShowMode(to);
    // Removed before the return below, so that a change into Bullet Time also clears what the last
    // change left.
    effects.DestroyEffect(changeBackground);
    effects.DestroyEffect(changeSign);
    if (to == GearMode::BulletTime) return;

    // The result is used unchecked, so every mode that gets this far needs a row in `guides`.
    const char* word = std::ranges::find(guides, to, &Guide::mode)->word;
    changeBackground = effects.AddEffect(fmt::format("ModeChange{}Bg", word), EffectLayer::Canvas, {0, 0, 10});
    changeSign = effects.AddEffect(fmt::format("ModeChange{}Front", word), EffectLayer::Canvas);
    // The sign, its node or the tween may be absent. Then the flight and the ring on the guide are
    // left out, and the effects already added stay.
    const Handle<Node> sign = changeSign ? changeSign->Find("CenterAdd") : nullptr;
    const Handle<TweenValue> flight = sign ? FindTween(*sign, "Move") : nullptr;
    if (!flight) return;
    // The dial and the sign have different coordinate spaces, so the goal goes through the canvas
    // into the sign's own.
    const Vec2 goal = CanvasToLocal(*changeSign, LocalToCanvas(dial->ModeSign()));
    flight->StartTween();
    // The end depends on where the dial stands, so it is set for each flight.
    flight->EditToValue({goal.x, goal.y});
    // The ring appears when the sign arrives, not when the mode changes.
    flight->Then({this, [this, to] { dial->MarkChange(to); }});
}

void GearShow::SendSparks(const UnitBase& hero) {
    // Follow gives the tip sparks only while the gauge fills; without them there is nothing for
    // the hero's sparks to feed.
    if (!tipSparks) return;
    const Vec2 feet = units.FigureOf(hero).Feet();
    const Handle<Node> sparks = effects.AddEffect("GearGaugeSuctionParticles", EffectLayer::Canvas, {feet.x, feet.y});
    // The target is the tip's node, which Follow keeps at the end of the gauge.
    if (sparks) sparks->GetOrAdd<ObjectParticleMove>().SetTarget(tip);
}

} // namespace orvane
