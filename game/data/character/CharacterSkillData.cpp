/*
 * Gathers the master rows behind a character's skill, special attack, leader skill and support
 * action at construction. For skills and special attacks, the public constructors pass an id and
 * level to a private one, which fetches the rows; only those taking a player's record also set
 * `user`.
 */
#include "game/data/character/CharacterSkillData.h"

#include "game/data/master/MasterContainer.h"

namespace orvane {

CharacterSkillData::CharacterSkillData(int skillId, int level)
    : master(MasterContainer::GetSkillMaster(skillId)),
      details(MasterContainer::GetSkillDetailMasters(skillId, level)),
      enhances(MasterContainer::GetSkillEnhanceMasterList(skillId)) {}

CharacterSkillData::CharacterSkillData(const api::UserSkill& record)
    : CharacterSkillData(record.skill_id, record.level) {
    // Set last, since a delegating constructor cannot initialise members itself. Without it
    // Level() would report 1 beside details fetched for the record's level.
    user = MakeShared<const api::UserSkill>(record);
}

SpecialAttackData::SpecialAttackData(int specialAttackId, int level)
    : master(MasterContainer::GetSpecialAttackMaster(specialAttackId)),
      details(MasterContainer::GetSpecialAttackDetailMasters(specialAttackId, level)),
      enhances(MasterContainer::GetSpecialAttackEnhanceMasters(specialAttackId)) {}

SpecialAttackData::SpecialAttackData(const api::UserSpecialAttack& record)
    : SpecialAttackData(record.special_attack_id, record.level) {
    user = MakeShared<const api::UserSpecialAttack>(record);
}

LeaderSkillData::LeaderSkillData(int leaderSkillId) : master(MasterContainer::GetLeaderSkillMaster(leaderSkillId)) {}

SupportActionData::SupportActionData(int supportActionId)
    : master(MasterContainer::GetSupportActionMaster(supportActionId)) {
    // An unknown id leaves the details empty.
    if (master) details = MasterContainer::GetSupportActionDetailMasters(supportActionId);
}

} // namespace orvane
