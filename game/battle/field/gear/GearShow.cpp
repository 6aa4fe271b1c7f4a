#include "game/battle/field/gear/GearShow.h"

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "game/battle/field/effects/EffectManager.h"
#include "game/battle/field/gear/GearDial.h"
#include "game/battle/field/units/FieldUnits.h"
#include "game/battle/field/units/UnitFigure.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/framework/input/Gesture.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/sound/AppSound.h"
#include "game/ui/particles/ObjectParticleMove.h"

namespace orvane {
namespace {

// The gauge round the clock: its radius, and its ends in degrees counter-clockwise from the top.
constexpr float gaugeRadius = 78;
constexpr float gaugeStart = 0.155f * 360;
constexpr float gaugeEnd = 0.845f * 360;

constexpr std::string_view modeWords[] = {"Accel", "Charge", "Shield"};

} // namespace

void GearShow::OnCreate() {
    dial = Part<GearDial>(canvas, "ChronoGear");
    clock = *Part<Node>(canvas, "LimitTime");
    tip = clock->AddChild("GaugeUpEffectPosition");

    field.Add<Gesture>().AddEventListener(
        nullptr, GestureEvent::OnFlick,
        {this, [this](const TouchStatus& touch) { OnFlick(touch.nowPosition - touch.startPosition); }});
    dial->Flicked.Connect(this, [this](Vec2 way) { OnFlick(way); });

    BattleView& view = battle.view;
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
    if (IsInitialTutorialRunning() && GlobalMemoryData::TutorialManager()->isLockModeChange)
        return Log::Debug("[TUTORIAL]初期チュートリアル中でギア切り替えにロックがかかっている");
    battle.gear.OnFlick(way);
}

void GearShow::Follow() {
    const Gear& gear = battle.gear;
    const bool isReady = battle.run.IsRun() && gear.IsBulletTimeReady();
    if (std::exchange(wasReady, isReady) != isReady) {
        effects.DestroyEffect(readyCall);
        if (isReady) readyCall = effects.AddEffect("BulletTimeIgnitionEffect", *clock);
    }

    const bool isFilling = battle.run.IsRun() && !isReady && !gear.GetBulletTime();
    const std::string_view sparks = !isFilling                           ? ""
                                    : gear.GetMode() == GearMode::Charge ? "GearGaugeUpCharge"
                                                                         : "GearGaugeUpAccelShield";
    if (std::exchange(tipSparksName, sparks) != sparks) {
        effects.DestroyEffect(tipSparks);
        if (isFilling) tipSparks = effects.AddEffect(sparks, *tip);
    }
    tip->SetLocalPosition(Transform::From({}, Lerp(gaugeStart, gaugeEnd, gear.GaugeRatio())).yAxis * gaugeRadius);
}

void GearShow::ShowChange(GearMode from, GearMode to) {
    PlaySe(from < to ? AppSound::se_battle_gear_down : AppSound::se_battle_gear_up);
    dial->ShowMode(to);
    effects.DestroyEffect(changeBackground);
    effects.DestroyEffect(changeSign);
    if (to == GearMode::BulletTime) return;

    const std::string_view word = modeWords[std::to_underlying(to)];
    changeBackground = effects.AddEffect(fmt::format("ModeChange{}Bg", word), EffectLayer::Canvas, {0, 0, 10});
    changeSign = effects.AddEffect(fmt::format("ModeChange{}Front", word), EffectLayer::Canvas);
    const Handle<Node> sign = changeSign ? changeSign->Find("CenterAdd") : nullptr;
    const Handle<TweenValue> flight = sign ? FindTween(*sign, "Move") : nullptr;
    if (!flight) return;
    const Vec2 goal = CanvasToLocal(*changeSign, LocalToCanvas(dial->ModeSign()));
    flight->StartTween();
    flight->EditToValue({goal.x, goal.y});
    flight->Then({this, [this, to] { dial->MarkChange(to); }});
}

void GearShow::SendSparks(const UnitBase& hero) {
    if (!tipSparks) return;
    const Vec2 feet = units.FigureOf(hero).Feet();
    const Handle<Node> sparks = effects.AddEffect("GearGaugeSuctionParticles", EffectLayer::Canvas, {feet.x, feet.y});
    if (sparks) sparks->GetOrAdd<ObjectParticleMove>().SetTarget(tip);
}

} // namespace orvane
