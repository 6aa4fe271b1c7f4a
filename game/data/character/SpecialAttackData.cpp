/*
 * Loads a special attack's master, detail and enhancement rows by id, with the level choosing the
 * details.
 */
#include "game/data/character/SpecialAttackData.h"

#include "game/data/master/MasterContainer.h"

namespace orvane {

SpecialAttackData::SpecialAttackData(int specialAttackId, int level)
    : master(MasterContainer::GetSpecialAttackMaster(specialAttackId)),
      details(MasterContainer::GetSpecialAttackDetailMasters(specialAttackId, level)),
      enhances(MasterContainer::GetSpecialAttackEnhanceMasters(specialAttackId)) {}

SpecialAttackData::SpecialAttackData(const api::UserSpecialAttack& record)
    : SpecialAttackData(record.special_attack_id, record.level) {
    // The record is attached after the rows are loaded; from then on Level() reads it instead of
    // answering 1.
    user = MakeShared<const api::UserSpecialAttack>(record);
}

} // namespace orvane
