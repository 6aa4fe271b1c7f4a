/*
 * Fills the panel that explains one ability, be it a leader skill, support action, skill or
 * special attack, from the player's own data or from another player's record. The Show that takes
 * two texts is the base: it writes them and switches off level, mark and buttons. The other ways
 * in go through it first and then switch on what their kind needs.
 */
#include "game/screens/character/skills/SkillExplanation.h"

#include "game/data/character/CharacterSkillData.h"
#include "game/data/master/MasterContainer.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"

namespace orvane {

namespace {

const auto skillExplanationCheck =
    PartsCheck::Of<SkillExplanation::Parts>(Archives::characterDetail, "SkillExplanationPanel");

// No rows give 0, and a talent at level 0 or above can then not be raised.
int HighestLevel(const auto& details) {
    int highest = 0;
    for (const auto& row : details) highest = std::max<int>(highest, row->level);
    return highest;
}

} // namespace

// The panel is reused for each selection, so whatever the last one switched on must be reset here.
// Callers add their extras only after this call, or they would be lost.
void SkillExplanation::Show(std::string_view name, std::string_view text) {
    parts.title.SetActive(true);
    parts.name->SetText(name);
    parts.marquee->Init();
    parts.text->SetText(text);
    parts.text->SetAlign(TextAlign::Left);
    parts.level.SetActive(false);
    parts.uniqueMark.SetActive(false);
    parts.levelUp.SetActive(false);
    parts.give.SetActive(false);
    ShowMode(0);
}

void SkillExplanation::Show(const CharacterSkillData* skill, bool isMine) {
    if (skill) {
        Show(skill->Name(), skill->FlavorText());
        ShowLevel(*skill, MasterContainer::GetSkillDetailMasterSkillIds(skill->SkillId()), isMine);
        parts.uniqueMark.SetActive(skill->UniqueFlag());
    } else {
        Show("", "Empty");
        // Has to follow the base Show, which turns the title on and aligns the text to the left.
        parts.title.SetActive(false);
        parts.text->SetAlign(TextAlign::Center);
        parts.levelUp.SetActive(isMine);
        parts.levelUp->SetInteractable(false);
    }
    parts.give.SetActive(isMine);
    // The button is shown but dead for an empty slot too: there, tapping the slot's icon starts
    // the giving. A unique skill cannot be replaced.
    parts.give->SetInteractable(skill && !skill->UniqueFlag());
}

void SkillExplanation::Show(const SpecialAttackData& attack, bool isMine) {
    // The text comes from the first detail row, whatever the level, and is blank when there are no
    // rows.
    Show(attack.Name(), attack.Details().empty() ? "" : attack.Details()[0]->flavor_text);
    ShowLevel(attack, MasterContainer::GetSpecialAttackDetailMasterSpecialAttackIds(attack.SpecialAttackId()), isMine);
    ShowMode(attack.Mode());
}

void SkillExplanation::ShowRow(const auto& master) {
    master ? Show(master->name, master->flavor_text) : Show("", "");
}

void SkillExplanation::InitializeOther(const api::UserCharacter& record) {
    const auto master = MasterContainer::GetCharacterMaster(record.character_id);
    // For an unknown character the id 0 is looked up, and ShowRow blanks the panel if that finds
    // nothing.
    ShowRow(MasterContainer::GetLeaderSkillMaster(master ? master->leader_skill_id : 0));
}

void SkillExplanation::InitializeOtherSupportAction(const api::UserCharacter& record) {
    const auto master = MasterContainer::GetCharacterMaster(record.character_id);
    ShowRow(MasterContainer::GetSupportActionMaster(master ? master->support_action_id : 0));
}

void SkillExplanation::InitializeOther(const api::UserSkill* record) {
    // Shows the empty slot without buttons, as another player's character cannot be given
    // anything.
    if (!record) return Show(nullptr, false);
    const CharacterSkillData skill(*record);
    Show(&skill, false);
    // Set after Show, so the record's own flag has the last word on the mark.
    parts.uniqueMark.SetActive(record->unique_flag == 1);
}

void SkillExplanation::ShowMode(int mode) {
    using CommonConstant::BATTLE_MODE;
    // All four marks are set each time, so the one of the previous attack goes out.
    parts.accel.SetActive(mode == BATTLE_MODE::ACCEL);
    parts.charge.SetActive(mode == BATTLE_MODE::CHARGE);
    parts.shield.SetActive(mode == BATTLE_MODE::SHIELD);
    parts.bulletTime.SetActive(mode == BATTLE_MODE::BULLET_TIME);
}

// Only what the player's record names can rise; the master data alone may give a character more.
void SkillExplanation::ShowLevel(const auto& talent, const auto& allLevels, bool isMine) {
    parts.level.SetActive(true);
    parts.level->SetText(fmt::format("Lv.{}", talent.Level()));
    parts.levelUp.SetActive(isMine && talent.UserData());
    // At level 3 of 5 the button works; at 5 of 5 it stays visible but cannot be pressed.
    parts.levelUp->SetInteractable(talent.Level() < HighestLevel(allLevels));
}

} // namespace orvane
