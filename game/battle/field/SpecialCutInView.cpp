/*
 * Builds the cut-ins of a battle once, hidden, and plays them again and again by switching their
 * nodes on. Each cut-in hides itself when its animation state ends, so whether its node is active
 * is the one record of whether it plays. The view owns a large cut-in and up to three small ones
 * in named slots. The large one restarts at each call; a small one goes to the slot that can best
 * spare it.
 */
#include "game/battle/field/SpecialCutInView.h"

#include "engine/scene/Template.h"
#include "engine/ui/Animator.h"
#include "engine/ui/Image.h"
#include "game/battle/field/FieldLooks.h"
#include "game/data/character/CharacterData.h"
#include "game/ui/Graphics.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {

// One cut-in: a hero's picture that sweeps over the battle in the colour of their element. It is hidden between plays.
class SpecialCutIn : public Component {
public:
    // The picture is one from the character's archive. A play under way begins again.
    void Show(const CharacterData& character, std::string_view pictureName, float timeScale);
    void Hide();
    // Becomes false through `Hide`, whether the animation ended or someone cut it short.
    bool IsPlaying() const;
    // From 0 to 1.
    float GetAnimationPlayTime() const;

    void OnCreate() override;

private:
    Part<Image> characterImage;
    Handle<Animator> animator;
};

void SpecialCutIn::OnCreate() {
    characterImage = {GetNode(), "Character"};
    animator = GetNode().GetOrAdd<Animator>();
    // Connected before the first play, since nothing else here takes a finished cut-in off the
    // screen.
    animator->StateEnded.Connect(this, [this](const std::string&) { Hide(); });
    Hide();
}

void SpecialCutIn::Show(const CharacterData& character, std::string_view pictureName, float timeScale) {
    // Off and on again: this is what sets a running cut-in back to its start, as no other call
    // here does so.
    Hide();
    GetNode().SetActive(true);
    animator->SetSpeed(timeScale);
    const SpritePtr picture = Portrait(character, pictureName);
    // Without a picture the image is switched off, and the rest of the cut-in plays on its own.
    characterImage->SetEnabled(picture != nullptr);
    characterImage->SetSprite(picture);

    const std::string_view word = ElementLook::Of(static_cast<BattleElement>(character.Attribute())).word;
    // An element without a word is tinted by the key "White".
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
    // Clamped at both ends: five heroes get the three slots there are, and zero still get one, so
    // that `ShowCutInSmall` has an element to find.
    for (const char* name : std::span(slotNames).first(std::clamp(heroCount, 1, 3)))
        smalls.emplace_back(Instantiate("SpecialCutInBT", *Part<Node>(slots, name)).Add<SpecialCutIn>());
    large = Instantiate("SpecialCutInL", GetNode()).Add<SpecialCutIn>();
}

void SpecialCutInView::ShowCutInLarge(const CharacterData& character, float timeScale) {
    large->Show(character, SpriteConstant::CharImage::BodyHalf, timeScale);
}

bool SpecialCutInView::IsLargePlaying() const {
    return large->IsPlaying();
}

int SpecialCutInView::ShowCutInSmall(const CharacterData& character, float timeScale) {
    constexpr float beyondTheEnd = 2;
    // Playing cut-ins rate from 0 to 1 and free ones 2, so a free slot beats any that plays; among
    // equals the first wins. With 0.3, free and 0.7 the middle slot is taken; with 0.3, 0.6 and
    // 0.9 the last is.
    const auto slot = std::ranges::max_element(smalls, {}, [](const Handle<SpecialCutIn>& cutIn) {
        return cutIn->IsPlaying() ? cutIn->GetAnimationPlayTime() : beyondTheEnd;
    });
    (*slot)->Show(character, SpriteConstant::CharImage::CutIn, timeScale);
    return static_cast<int>(slot - smalls.begin());
}

void SpecialCutInView::Hide() {
    large->Hide();
    for (const Handle<SpecialCutIn>& small : smalls) small->Hide();
}

} // namespace orvane
