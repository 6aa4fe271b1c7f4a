/*
 * Plays one cut-in by switching its node on and off. Show sets the picture, speed and tint, and
 * the animator's end signal hides the node and calls the stored callback. No separate flag exists:
 * the node's active state is what IsPlaying reports.
 */
#include "game/battle/field/cutin/SpecialCutIn.h"

#include "engine/ui/Animator.h"
#include "engine/ui/Image.h"
#include "game/battle/field/ElementLook.h"
#include "game/ui/view/UIChangeColorChildren.h"

namespace orvane {

void SpecialCutIn::OnCreate() {
    characterImage = {GetNode(), "Character"};
    animator = GetNode().GetOrAdd<Animator>();
    animator->StateEnded.Connect(this, [this](const std::string&) {
        Hide();
        // The member is emptied before the call, so a callback that calls Show again keeps the new
        // `onEnd` it stores.
        std::exchange(finished, nullptr)();
    });
    Hide();
}

void SpecialCutIn::Show(SpritePtr character, int attribute, Callback<> onEnd, float timeScale) {
    Hide();
    GetNode().SetActive(true);
    finished = std::move(onEnd);
    animator->SetSpeed(timeScale);
    characterImage->SetEnabled(character != nullptr);
    characterImage->SetSprite(std::move(character));

    // An attribute without a word is tinted with the key "White".
    const std::string_view word = ElementLook::Of(attribute).word;
    for (const auto& tint : GetNode().GetAllBelow<UIChangeColorChildren>())
        tint->SetKeyName(std::string(word.empty() ? "White" : word));
}

void SpecialCutIn::Hide() {
    GetNode().SetActive(false);
}

bool SpecialCutIn::IsPlaying() const {
    return GetNode().IsActive();
}

float SpecialCutIn::GetAnimationPlayTime() const {
    return animator->NormalizedTime();
}

} // namespace orvane
