/*
 * Stages Bullet Time on three signals of the battle: its start, each damage added, and its end.
 * The start runs Ignite as a routine that lights the clock and, after a pause, brings in the
 * backdrop and portraits. What must vanish with Bullet Time is collected in `during`, which
 * Cooldown clears after stopping the routine. The background has its own component, which turns
 * two tweens into colour and scroll.
 */
#include "game/battle/field/gear/BulletTimeShow.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Filter.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Pace.h"
#include "engine/scene/Template.h"
#include "engine/ui/Animator.h"
#include "engine/ui/Image.h"
#include "game/battle/field/EffectManager.h"
#include "game/battle/field/FieldLooks.h"
#include "game/battle/field/numbers/BulletTotalDamage.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/PlayerUnit.h"
#include "game/data/settings/OptionSetting.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/sound/AppSound.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {

// Drains the colour from the background while Bullet Time runs. The background's tween "Strength" says how far, and its
// tween "Scroll" moves the picture of the part "Veil".
class BulletTimeBgEffect : public Component {
public:
    void StartEffect();
    void EndEffect();

    void OnCreate() override;
    void OnUpdate() override;

private:
    void Show(float power, Vec2 offset);

    Part<Filter> filter;
    Part<Image> veil;
    Handle<TweenValue> strength;
    Handle<TweenValue> scroll;
};

namespace {

const auto bulletTimeBgEffectElement = ElementType::Behaviour<BulletTimeBgEffect>("BulletTimeBgEffect");

constexpr Color dusk = Color::FromHex(0x9A88DC);
constexpr float leastSaturation = 0.15f;

} // namespace

void BulletTimeBgEffect::OnCreate() {
    filter = {GetNode(), "Picture"};
    veil = {GetNode(), "Veil"};
    strength = FindTween(GetNode(), "Strength");
    scroll = FindTween(GetNode(), "Scroll");
    // Sets the plain look and keeps updates off until StartEffect.
    EndEffect();
}

void BulletTimeBgEffect::StartEffect() {
    // With either tween missing the background stays plain, since OnUpdate would read both
    // unchecked.
    if (!strength || !scroll) return;
    for (const Handle<TweenValue>& tween : {strength, scroll}) {
        tween->SetEnabled(true);
        tween->StartTween();
    }
    SetUpdating(true);
}

void BulletTimeBgEffect::EndEffect() {
    StopNamed(GetNode(), "", TweenScope::Node);
    SetUpdating(false);
    // The last update may have left the picture half drained, and no further one comes, so the
    // plain look is set here.
    Show(0, {});
}

void BulletTimeBgEffect::OnUpdate() {
    Show(strength->GetResult().w, {scroll->GetResult().x, scroll->GetResult().y});
}

void BulletTimeBgEffect::Show(float power, Vec2 offset) {
    // Power runs from 0, the untouched picture, to 1, the full dusk tint: at 0.4 the saturation is
    // 0.66.
    filter->SetLook({.saturation = Lerp(1.f, leastSaturation, power),
                     .tint = {Lerp(1.f, dusk.r, power), Lerp(1.f, dusk.g, power), Lerp(1.f, dusk.b, power)}});
    veil.GetNode().SetOpacity(power);
    // The size is read back from the present rectangle, so only its position changes.
    veil->SetTextureRect({offset, offset + veil->TextureRect().Size()});
}

void BulletTimeShow::OnCreate() {
    backgroundFilter = Part<BulletTimeBgEffect>(field, "Background");
    total = Instantiate("BulletTotalDamage", effects.LayerNode(EffectLayer::Canvas)).Get<BulletTotalDamage>();

    // The routine is kept in `ignition` so that Cooldown can stop it halfway.
    battle.view.BulletTimeStarted.Connect(this, [this] { ignition = Start(Ignite()); });
    battle.view.BulletTimeEnded.Connect(this, [this] { Cooldown(); });
    battle.view.BulletDamageAdded.Connect(this, [this](int damage) { total->AddNum(damage); });
}

Routine BulletTimeShow::Ignite() {
    const Vec2 clock = LocalToCanvas(*Part<Node>(canvas, "LimitTime"));
    during.push_back(effects.AddEffect("BulletStartLight", EffectLayer::Front, {clock.x, clock.y}));
    backgroundFilter->StartEffect();
    total->StartNum();

    // What follows may not run: if Bullet Time ends during this wait, Cooldown stops the routine
    // here.
    co_await PacedSeconds(field, 0.5f);
    PlaySe(AppSound::se_battle_btime);
    during.push_back(effects.AddEffect("BulletBg", EffectLayer::Back));
    // The player's option leaves out only the portraits; sound and backdrop come regardless.
    if (OptionSetting::GetCutInSetting().ShowCutIn) ShowCutIn();
}

void BulletTimeShow::ShowCutIn() {
    const Handle<Node> cutIn = during.emplace_back(effects.AddEffect("ModeChangeBulletCutin", EffectLayer::Canvas));
    if (!cutIn) return;
    cutIn->GetOrAdd<Animator>().SetSpeed(battle.gear.GetCutInAcceleration());
    const std::vector<PlayerUnit*>& heroes = battle.units.GetPlayerUnits();
    // The template's frames are numbered from 1. With two heroes, index 2 has no face, so
    // "Cutin3Obj" is switched off.
    for (std::size_t index = 0; index < 3; ++index) {
        const SpritePtr face =
            index < heroes.size() ? Portrait(heroes[index]->Character(), SpriteConstant::CharImage::CutIn) : nullptr;
        Part<Node>(*cutIn, fmt::format("Cutin{}Obj", index + 1)).SetActive(face != nullptr);
        Part<Image>(*cutIn, fmt::format("CutIn{}", index + 1))->SetSprite(face);
    }
}

void BulletTimeShow::Cooldown() {
    // Stopped before the list is emptied, or the routine could still add a backdrop that this
    // cleanup would miss.
    ignition.Stop();
    for (const Handle<Node>& effect : std::exchange(during, {})) effects.DestroyEffect(effect);
    // Not put in `during`, as it belongs to the end and must outlast the cleanup above.
    effects.AddEffect("BulletBgEnd", EffectLayer::Front);
    backgroundFilter->EndEffect();
    total->NumBreak();
}

} // namespace orvane
