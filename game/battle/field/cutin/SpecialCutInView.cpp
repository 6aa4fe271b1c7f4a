/*
 * Creates the cut-ins at the start and reuses them: one large, and up to three small ones in
 * slots. A request passes the hero's portrait and element to a cut-in, and a small one first picks
 * its slot.
 */
#include "game/battle/field/cutin/SpecialCutInView.h"

#include "engine/scene/Template.h"
#include "game/battle/field/Portrait.h"
#include "game/battle/field/cutin/SpecialCutIn.h"
#include "game/data/character/CharacterData.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {

void SpecialCutInView::OnCreate() {
    constexpr const char* slotNames[] = {"Center", "Top", "Bottom"};
    const Node& slots = Instantiate("SpecialCutInPositionBT", GetNode());
    // Two heroes get Center and Top. A count of 0 still gets Center, so ShowCutInSmall has a slot
    // to pick.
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
    // An idle slot counts as 2, above the 0 to 1 of a play, so it wins. With all busy at 0.3, 0.8
    // and 0.5, the second is replaced and 1 returned.
    const auto slot = std::ranges::max_element(smalls, {}, [](const Handle<SpecialCutIn>& cutIn) {
        return cutIn->IsPlaying() ? cutIn->GetAnimationPlayTime() : beyondTheEnd;
    });
    (*slot)->Show(Portrait(character, SpriteConstant::CharImage::CutIn), character.Attribute(), nullptr, timeScale);
    return static_cast<int>(slot - smalls.begin());
}

} // namespace orvane
