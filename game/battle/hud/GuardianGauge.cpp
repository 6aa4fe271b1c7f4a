/*
 * Shows the guardian's points as a ring and passes on taps while they are allowed. SetGuardianExp
 * changes the look and the sound only when the share changes, while SetButtonEnable alone decides
 * whether a click on the button fires Tapped; a full ring does not allow it by itself.
 */
#include "game/battle/hud/GuardianGauge.h"

#include "engine/scene/ElementType.h"
#include "engine/ui/Image.h"
#include "game/battle/hud/Gauges.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/ui/Button.h"

namespace orvane {
namespace {

const auto guardianGaugeElement = ElementType::Behaviour<GuardianGauge>("GuardianGauge");
const auto guardianGaugeCheck = PartsCheck::Of<GuardianGauge::Parts>(Archives::battleUi, "Guardian");

} // namespace

void GuardianGauge::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.button->Clicked.Connect(this, [this] {
        if (mayBeTapped) Tapped.Fire();
    });
    // Matches mayBeTapped, which starts as false: SetButtonEnable returns early on an unchanged
    // value, so a first call with false would not switch the animation off.
    parts.button->SetEnableButtonAnimation(false);
}

void GuardianGauge::ShowGuardian(bool isThere) {
    parts.button.SetActive(isThere);
}

void GuardianGauge::SetGuardianExp(int points, int max) {
    // The clamp makes a full gauge exactly 1, which the tests below rely on: 120 of 100 points
    // counts as 1. More points on a full gauge change nothing, so the sound does not repeat.
    const float before = std::exchange(share, std::clamp(DrainingGauge::ShareOf(points, max), 0.f, 1.f));
    if (share == before) return;
    parts.gauge->SetFillAmount(share);
    parts.icon->SetSprite(share == 1 ? "battlemap_guardian_CBon" : "battlemap_guardian_CBoff");
    if (share > before) PlayNamed(parts.icon.GetNode(), "Gain");
    SoundIfFull();
}

void GuardianGauge::SoundIfFull() {
    if (share == 1) AppSound::PlaySe(AppSound::se_battle_g_max, "QuestBattle");
}

void GuardianGauge::SetButtonEnable(bool isEnabled) {
    if (std::exchange(mayBeTapped, isEnabled) == isEnabled) return;
    parts.button->SetEnableButtonAnimation(isEnabled);
    parts.button->SetOnClickSe(std::string(isEnabled ? AppSound::se_ui_kettei : ""));
    parts.call.SetActive(isEnabled);
}

} // namespace orvane
