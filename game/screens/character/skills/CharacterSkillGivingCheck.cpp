/*
 * Asks the player to confirm that a material's skill goes into a slot, with the present skill
 * beside the new one. Ask opens the dialog and turns its answer into a bool, while Initialize
 * fills the parts. An empty slot, given as a null `present`, gets its own texts and a note in
 * place of the present skill.
 */
#include "game/screens/character/skills/CharacterSkillGivingCheck.h"

#include "game/data/character/CharacterSkillData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

// One side of the comparison. The prefix picks the nodes, so "Before" binds BeforeSkillIcon,
// BeforeSkillName and BeforeSkillExplanation.
struct SkillParts {
    explicit SkillParts(const std::string& side)
        : icon(side + "SkillIcon"), name(side + "SkillName"), text(side + "SkillExplanation") {}

    void Show(const CharacterSkillData& skill) const {
        ShowSprite(icon, skill.ResourcePath());
        name->SetText(skill.Name());
        text->SetText(skill.FlavorText());
    }

    Part<Image> icon;
    Part<Text> name;
    Part<Text> text;
};

struct GivingCheckParts {
    Part<Text> explanation{"Explanation"};
    Part<Node> skills{"SKillFramePanel"};
    SkillParts before{"Before"};
    SkillParts after{"After"};
    Part<Node> emptyNote{"BeforeSkillExplanationEmpty"};
    Part<Button> cancel{"CancelButton"};
    Part<Button> ok{"OkButton"};
};

constexpr char givingCheckContent[] = "CharacterSkillGivingCheckPanel";
const auto characterSkillGivingCheckCheck =
    PartsCheck::Of<GivingCheckParts>(Archives::characterDetail, givingCheckContent);

constexpr float liftUnderOneLine = 20;

} // namespace

Task<bool> CharacterSkillGivingCheck::Ask(Shared<const CharacterSkillData> present, int materialId) {
    // Only Ok counts as consent; any other answer gives false.
    co_return co_await OpenDialog<CharacterSkillGivingCheck>(givingCheckContent, DialogSizeType::MEDIUM, present,
                                                             materialId)
            .Answer() == DialogAnswer::Ok;
}

void CharacterSkillGivingCheck::Initialize() {
    const auto parts = BindParts<GivingCheckParts>(Front());
    SetAnswerButton(*parts.cancel, DialogAnswer::No);
    SetAnswerButton(*parts.ok, DialogAnswer::Ok);

    SetText(Localization::GetText(present ? Labels::KEY_CHARA_173 : Labels::KEY_CHARA_171));
    parts.explanation->SetText(Localization::GetText(present ? Labels::KEY_CHARA_174 : Labels::KEY_CHARA_172));
    // The skills sit at height 20 for an empty slot and at 0 otherwise.
    parts.skills->SetLocalPosition({0, present ? 0 : liftUnderOneLine});
    parts.emptyNote.SetActive(!present);
    if (present) parts.before.Show(*present);
    // The skill does not belong to the character yet, so it is built from the material's effect
    // and not from a user record. The material must have a master row, as the lookup is
    // dereferenced directly.
    parts.after.Show(CharacterSkillData(MasterContainer::GetMaterialMaster(materialId)->effect));
}

} // namespace orvane
