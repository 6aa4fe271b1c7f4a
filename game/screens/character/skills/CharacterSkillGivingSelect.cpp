/*
 * Fills a dialog with one row for each skill-teaching material that the player holds, and answers
 * with the id of the material chosen. When there is no such material, a note with its own button
 * takes the place of the list. Create only opens the dialog; Initialize builds the rows through
 * AddRow.
 */
#include "game/screens/character/skills/CharacterSkillGivingSelect.h"

#include "engine/scene/Template.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

struct GivingSelectParts {
    Part<Node> list{"ScrollList"};
    Part<Node> rows{"Content"};
    Part<Node> empty{"Empty"};
    Part<Button> emptyOk{"EmptyOkButton"};
};

struct RowParts {
    Part<Image> icon{"SkillIcon"};
    Part<Text> name{"SkillName"};
    Part<Text> held{"PossessionSum"};
    Part<Text> description{"Explanation"};
};

constexpr char givingSelectContent[] = "CharacterSkillGivingSelectPanel";
constexpr char rowTemplate[] = "CharacterSkillGivingPanel";
const auto characterSkillGivingSelectCheck =
    PartsCheck::Of<GivingSelectParts>(Archives::characterDetail, givingSelectContent);
const auto characterSkillGivingSelectRowCheck = PartsCheck::Of<RowParts>(Archives::characterDetail, rowTemplate);

} // namespace

CharacterSkillGivingSelect& CharacterSkillGivingSelect::Create() {
    return OpenDialog<CharacterSkillGivingSelect>(givingSelectContent, DialogSizeType::MEDIUM);
}

void CharacterSkillGivingSelect::Initialize() {
    const auto parts = BindParts<GivingSelectParts>(Front());
    SetText(Localization::GetText(Labels::KEY_CHARA_171));
    // This button chooses nothing, so it answers Closed and gives no material id.
    SetAnswerButton(*parts.emptyOk, DialogAnswer::Closed);

    using CommonConstant::MATERIAL_EFFECT_TYPE;
    // A record may be there with a number of 0 and then gets no row: numbers of 3, 0 and 1 make
    // two rows.
    for (const auto& material : UserContainer::GetUserMaterialSelectList(MATERIAL_EFFECT_TYPE::CHARACTER_SKILL_EQUIP))
        if (material->number > 0) AddRow(*parts.rows, *material);
    // Counted after the loop, as skipped records add no child. List and note are set from the same
    // count, so exactly one of them shows. This needs a Content node that has no children of its
    // own in the template.
    parts.list.SetActive(parts.rows->ChildCount() > 0);
    parts.empty.SetActive(parts.rows->ChildCount() == 0);
}

void CharacterSkillGivingSelect::AddRow(Node& list, const api::UserMaterial& material) {
    // The master row is used unchecked below, so each material listed must have one.
    const auto master = MasterContainer::GetMaterialMaster(material.material_id);
    Node& row = Instantiate(rowTemplate, list);
    row.SetName(fmt::format("CharacterSkillG_{}", material.material_id));

    const auto parts = BindParts<RowParts>(row);
    ShowSprite(parts.icon, master->resource_path);
    parts.name->SetText(master->name);
    parts.held->SetText(std::to_string(material.number));
    parts.description->SetText(master->description);
    // The button sits on the row's root node. It answers with the material id and not with the
    // row's position, so the order of the rows does not matter to the caller.
    SetChoiceButton(*row.Get<Button>(), material.material_id);
}

} // namespace orvane
