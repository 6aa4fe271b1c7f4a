/*
 * Marks the invincible time with effects on the HUD and round the screen. Begin plays the
 * announcement in order: a burst with a camera zoom, then the edge, then the lasting stars and
 * sheen. From then on battle events drive it: the end of the time winds the effects down, a
 * continue brings them back without the burst, and a clock break hides the edge. These paths share
 * the handles to the three effects.
 */
#include "game/battle/show/InvincibleShow.h"

#include "engine/draw/Camera.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/ui/Animator.h"
#include "game/battle/field/BattleField.h"
#include "game/battle/field/EffectManager.h"
#include "game/battle/field/FieldLooks.h"
#include "game/battle/hud/BattleHud.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/sound/BattleSoundManager.h"

namespace orvane {
namespace {

constexpr float sheenWidth = 400; // The gauge that the effect was made for.

} // namespace

EffectInvincibleCameraMove::EffectInvincibleCameraMove(Camera& camera)
    : targetCamera(camera), originalSize(camera.HalfHeight()) {}

void EffectInvincibleCameraMove::ResetOrthographicSize() {
    if (targetCamera) targetCamera->SetHalfHeight(originalSize);
}

// Worked out from the original size, not from the last frame's, so the zoom cannot pile up: a size
// of 5 at x 1.5 gives 2.5, and x 1 gives 5 again.
void EffectInvincibleCameraMove::OnUpdate() {
    if (targetCamera) targetCamera->SetHalfHeight(originalSize * (2 - GetNode().Scale().x));
}

void InvincibleShow::OnCreate() {
    signScale = hud.GearSign().Scale().x;
    battle.view.InvincibleTimeEnded.Connect(this, [this] { End(); });
    // Under the dimming it could hardly be seen, and it fills the whole screen.
    battle.view.ClockBreakPhaseBegan.Connect(this, [this](ClockBreakStatus phase) {
        if (edge) edge->SetOpacity(phase == ClockBreakStatus::None ? 1 : 0);
    });
    battle.view.Continued.Connect(this, [this] {
        // A continue while the marks are still up must not add them twice.
        if (isShown || !battle.limitTime.IsInvincible()) return;
        ShowEdge();
        ShowMarks();
    });
}

Task<> InvincibleShow::Begin() {
    const Pending<bool> ended;
    const Handle<Node> burst = AddOnGear("Invincible77Start", {this, [ended] { ended.Resolve(true); }});
    BattleSoundManager::PlaySe(AppSound::se_invisiblestart);
    const Handle<Node> zoom = field.Effects().AddEffect("Invincible77CameraMove", EffectLayer::Canvas);
    if (zoom) zoom->Add<EffectInvincibleCameraMove>(field.GetCamera());

    const Handle<ParticleSystem> cue = burst ? burst->Find<ParticleSystem>("CreateInvincibleBg") : nullptr;
    co_await Until([cue] { return !cue || !cue->IsAlive(); });
    ShowEdge();
    // The wait ends with the effect's own report, or when the burst is gone or has no particle
    // system left below it, so a missing effect does not hold up the caller.
    co_await Until([&] { return ended.IsResolved() || !burst || !burst->GetBelow<ParticleSystem>(); });
    field.Effects().DestroyEffect(burst);
    field.Effects().DestroyEffect(zoom);
    ShowMarks();
}

void InvincibleShow::ShowEdge() {
    // End leaves the old edge to play its way out, so a continue could otherwise lay a second one
    // over it.
    field.Effects().DestroyEffect(edge);
    edge = field.Effects().AddEffect("Invincible77Bg", GetNode());
    if (edge) edge->SetSiblingIndex(hud.GaugeNode().SiblingIndex()); // Just behind the HUD.
}

void InvincibleShow::ShowMarks() {
    isShown = true;
    stars = AddOnGear("Invincible77GearParticle");
    sheen = field.Effects().AddEffect("invincibleHp", hud.HpPanel(), {0, 0, -50});
    if (!sheen) return;
    // A panel 600 wide gives 1.5.
    sheen->SetScale(hud.HpPanel().Size().x / sheenWidth);
    sheen->SetOpacity(0.55f); // The digits on the gauge stay readable.
}

void InvincibleShow::End() {
    isShown = false;
    field.Effects().DestroyEffect(sheen);
    // With looping off, the stars fade out by themselves instead of vanishing at once like the
    // sheen.
    if (stars)
        for (const auto& particles : stars->GetAllBelow<ParticleSystem>()) particles->SetLoop(false);
    if (const auto animator = edge ? edge->Get<Animator>() : nullptr) animator->SetFlag("isFinish", true);
}

Handle<Node> InvincibleShow::AddOnGear(std::string_view name, Callback<> onEnd) {
    const Handle<Node> effect = field.Effects().AddEffect(name, hud.GearSign(), {}, std::move(onEnd));
    if (!effect) return nullptr;
    // Undoes the sign's resting scale: a sign at 0.8 gives 1.25, which comes to 1 in all, while a
    // later swelling still carries over.
    effect->SetScale(1 / signScale);
    effect->SetSiblingIndex(0);
    SetViewPriority(*effect, ViewPriorityType::FRONT_EFFECT);
    return effect;
}

} // namespace orvane
