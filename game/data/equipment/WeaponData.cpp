/*
 * Builds a weapon and its skills from a master id alone or from a player's record, whose weapon_id
 * then picks the master row.
 */
#include "game/data/equipment/WeaponData.h"

#include "game/data/master/IdList.h"
#include "game/data/master/MasterContainer.h"

namespace orvane {

WeaponSkillData::WeaponSkillData(int weaponSkillId)
    : master(MasterContainer::GetWeaponSkillMaster(weaponSkillId)),
      details(MasterContainer::GetWeaponSkillDetailMasterList(weaponSkillId)) {}

WeaponData::WeaponData(int weaponId) : master(MasterContainer::GetWeaponMaster(weaponId)) {
    if (!master) return;
    // An entry that yields no id is skipped.
    for (const auto id : ParseIdList(master->weapon_skill_id_json))
        if (id) skills.emplace_back(*id);
}

// The record must not be null. The master row is looked up through user, since record has already
// been moved from.
WeaponData::WeaponData(Shared<api::UserWeapon> record)
    : user(std::move(record)), master(MasterContainer::GetWeaponMaster(user->weapon_id)) {
    for (const auto& skill : user->user_weapon_skill) skills.emplace_back(skill.weapon_skill_id);
}

std::string WeaponData::GetDateTime() const {
    return DateTime::FromUnixSeconds(GetTime()).ToString();
}

void WeaponData::SetNewFlag(int flag) {
    if (user) user->new_flag = flag;
}

} // namespace orvane
