/*
 * Looks up a weapon skill's master and its list of details by the same id, on construction.
 */
#include "game/equipment/WeaponSkillData.h"

#include "game/server/master/MasterContainer.h"

namespace orvane {

WeaponSkillData::WeaponSkillData(int weaponSkillId)
    : master(MasterContainer::GetWeaponSkillMaster(weaponSkillId)),
      details(MasterContainer::GetWeaponSkillDetailMasterList(weaponSkillId)) {}

} // namespace orvane
