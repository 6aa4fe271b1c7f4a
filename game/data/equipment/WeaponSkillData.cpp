/*
 * Joins a weapon skill's master row with its detail rows, both looked up by one id.
 */
#include "game/data/equipment/WeaponSkillData.h"

#include "game/data/master/MasterContainer.h"

namespace orvane {

WeaponSkillData::WeaponSkillData(int weaponSkillId)
    : master(MasterContainer::GetWeaponSkillMaster(weaponSkillId)),
      details(MasterContainer::GetWeaponSkillDetailMasterList(weaponSkillId)) {}

} // namespace orvane
