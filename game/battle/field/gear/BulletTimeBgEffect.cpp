/*
 * Carries the values of two tweens into the look of the background. StartEffect starts the tweens
 * and the updates, each update passes their results to Show, and EndEffect stops both and restores
 * the plain look.
 */
#include "game/battle/field/gear/BulletTimeBgEffect.h"

#include "engine/draw/Filter.h"
#include "engine/scene/ElementType.h"
#include "engine/ui/Image.h"
#include "game/framework/tween/NamedTweens.h"

namespace orvane {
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
    EndEffect();
}

void BulletTimeBgEffect::StartEffect() {
    // OnUpdate reads both tweens unchecked, so updates begin only when both were found.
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
    Show(0, {});
}

void BulletTimeBgEffect::OnUpdate() {
    Show(strength->GetResult().w, {scroll->GetResult().x, scroll->GetResult().y});
}

void BulletTimeBgEffect::Show(float power, Vec2 offset) {
    // Power 0 leaves saturation and tint at 1; power 0.5 gives a saturation of 0.575.
    filter->SetLook({.saturation = Lerp(1.f, leastSaturation, power),
                     .tint = {Lerp(1.f, dusk.r, power), Lerp(1.f, dusk.g, power), Lerp(1.f, dusk.b, power)}});
    veil.GetNode().SetOpacity(power);
    // Both corners move by the offset, so the rectangle keeps its size and the picture scrolls
    // without stretching.
    veil->SetTextureRect({offset, offset + veil->TextureRect().Size()});
}

} // namespace orvane
