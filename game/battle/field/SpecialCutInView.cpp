#include "game/battle/field/SpecialCutInView.h"

#include "engine/scene/Template.h"
#include "engine/ui/Animator.h"
#include "engine/ui/Image.h"
#include "game/battle/field/FieldLooks.h"
#include "game/data/character/CharacterData.h"
#include "game/ui/Graphics.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {

void SpecialCutIn::OnCreate() {
    characterImage = {GetNode(), "Character"};
    animator = GetNode().GetOrAdd<Animator>();
    animator->StateEnded.Connect(this, [this](const std::string&) {
        Hide();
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

void SpecialCutInView::OnCreate() {
    constexpr const char* slotNames[] = {"Center", "Top", "Bottom"};
    const Node& slots = Instantiate("SpecialCutInPositionBT", GetNode());
    for (const char* name : std::span(slotNames).first(std::clamp(heroCount, 1, 3)))
        smalls.emplace_back(Instantiate("SpecialCutInBT", *Part<Node>(slots, name)).Add<SpecialCutIn>());
    large = Instantiate("SpecialCutInL", GetNode()).Add<SpecialCutIn>();
}

void SpecialCutInView::ShowCutInLarge(const CharacterData& character, float timeScale) {
    large->Show(Portrait(character, SpriteConstant::CharImage::BodyHalf), character.Attribute(), nullptr, timeScale);
}

bool SpecialCutInView::IsLargePlaying() const {
    return large->IsPlaying();
}

int SpecialCutInView::ShowCutInSmall(const CharacterData& character, float timeScale) {
    constexpr float beyondTheEnd = 2;
    const auto slot = std::ranges::max_element(smalls, {}, [](const Handle<SpecialCutIn>& cutIn) {
        return cutIn->IsPlaying() ? cutIn->GetAnimationPlayTime() : beyondTheEnd;
    });
    (*slot)->Show(Portrait(character, SpriteConstant::CharImage::CutIn), character.Attribute(), nullptr, timeScale);
    return static_cast<int>(slot - smalls.begin());
}

} // namespace orvane
