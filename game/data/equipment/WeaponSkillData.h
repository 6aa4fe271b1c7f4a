#pragma once

#include "game/data/master/MasterRow.h"

namespace orvane {

// One skill of a weapon. With an id that the master data lacks it has no details, and its other accessors throw.
class WeaponSkillData {
public:
    explicit WeaponSkillData(int weaponSkillId);

    const MasterRow<api::CacheMasterWeaponSkill>& MasterData() const { return master; }
    int WeaponSkillId() const { return master->weapon_skill_id; }
    const std::string& ResourcePath() const { return master->resource_path; }
    const std::string& Name() const { return master->name; }
    const std::string& FlavorText() const { return master->flavor_text; }
    int SkillType() const { return master->skill_type; }
    const MasterRows<api::CacheMasterWeaponSkillDetail>& Details() const { return details; }

private:
    MasterRow<api::CacheMasterWeaponSkill> master;
    MasterRows<api::CacheMasterWeaponSkillDetail> details;
};

} // namespace orvane
