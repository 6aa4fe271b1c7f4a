/*
 * Shows one support member and takes it through charging, ready and acting. The cool-down setters
 * only store numbers, and `OnUpdate` draws the ring towards them frame by frame. A tap needs both
 * the panel's leave and readiness, so `SetStandby` passes through `SetEnable` to work out the
 * button anew.
 */
#include "game/battle/hud/support/SupportIcon.h"

#include "engine/base/Log.h"
#include "game/battle/hud/DrainingGauge.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {

namespace {

const auto supportIconCheck = PartsCheck::Of<SupportIcon::Parts>(Archives::battleUi, "SupportPanel", "SupportIcon");

struct ActionLook {
    Color gauge;
    Color blink;
    std::string_view cue;
};

// By the type of the support action.
constexpr ActionLook looks[] = {
    {Color::FromHex(0xe61211), Color::FromHex(0xe7310e), {}},
    {Color::FromHex(0xe61211), Color::FromHex(0xe7310e), AppSound::se_battle_support_01},
    {Color::FromHex(0x289baa), Color::FromHex(0x14ce56), AppSound::se_battle_support_02},
    {Color::FromHex(0xff892b), Color::FromHex(0xaa4d25), AppSound::se_battle_support_03},
    {Color::FromHex(0x934aff), Color::FromHex(0x4c00e3), AppSound::se_battle_support_04},
};

constexpr float easing = 0.3f; // The share of its way that the ring makes in a frame.

// A type outside the table gets the first look, whose cue is empty, so `Action` logs a warning for
// it instead of playing a sound.
const ActionLook& LookOf(int actionType) {
    return looks[actionType >= 0 && actionType < std::ssize(looks) ? actionType : 0];
}

} // namespace

void SupportIcon::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.face->SetSprite(member.face);
    parts.face.SetActive(member.face != nullptr);
    parts.kind->SetSprite(SpriteConstant::GetSupportActionSpriteName(member.actionType));
    parts.kind.SetActive(parts.kind->GetSprite() != nullptr);
    parts.helperLabel.SetActive(member.isHelper);
    parts.gauge->SetColor(LookOf(member.actionType).gauge);
    parts.blink->SetColor(LookOf(member.actionType).blink);
    SetStandby(false);
    SetLit(false);
}

void SupportIcon::OnUpdate() {
    // A ready member's ring heads for full whatever the count says. From empty it reaches 0.3,
    // 0.51 and 0.657 in the first three frames; the step is per frame, not per second.
    const float target = standby ? 1 : std::clamp(DrainingGauge::ShareOf(coolDown, maxCoolDown), 0.f, 1.f);
    parts.gauge->SetFillAmount(std::lerp(parts.gauge->FillAmount(), target, easing));
}

void SupportIcon::Standby() {
    SetStandby(true);
    SetLit(true);
}

// Ends the blinking and the tapping but leaves the face lit, which `ActionEnd` dims once the
// action is over.
void SupportIcon::Action() {
    SetStandby(false);
    if (const std::string_view cue = LookOf(member.actionType).cue; !cue.empty())
        AppSound::PlaySe(cue, "Battle");
    else
        Log::Warn("定義のないサポートアクション種別");
}

void SupportIcon::ActionEnd() {
    SetStandby(false);
    SetLit(false);
    // Only the count is reset here; the ring runs back by itself in the following updates.
    coolDown = 0;
}

void SupportIcon::SetEnable(bool value) {
    tappable = value;
    parts.button->SetEnabled(tappable && standby);
}

void SupportIcon::SetStandby(bool value) {
    standby = value;
    parts.blink.SetActive(standby);
    // Passes the panel's stored leave back in, so that only the readiness changes the result.
    SetEnable(tappable);
}

void SupportIcon::SetLit(bool lit) {
    parts.frame->SetAlpha(lit ? 1 : 0.5f);
    parts.face->SetAlpha(lit ? 1 : 0.5f);
}

} // namespace orvane
