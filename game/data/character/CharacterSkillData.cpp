#include "game/data/character/CharacterSkillData.h"

#include "game/data/master/MasterContainer.h"

namespace orvane {

CharacterSkillData::CharacterSkillData(int skillId, int level)
    : master(MasterContainer::GetSkillMaster(skillId)),
      details(MasterContainer::GetSkillDetailMasters(skillId, level)),
      enhances(MasterContainer::GetSkillEnhanceMasterList(skillId)) {}

CharacterSkillData::CharacterSkillData(const api::UserSkill& record)
    : CharacterSkillData(record.skill_id, record.level) {
    user = MakeShared<const api::UserSkill>(record);
}

} // namespace orvane
