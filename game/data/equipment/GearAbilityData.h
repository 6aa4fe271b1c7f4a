#pragma once

#include "game/data/master/MasterRow.h"
#include "game/server/records/UserRecords.h"

namespace orvane {

// One gear ability: the buffs that a guardian gives its party while the gear is in one mode. With id 0, or one that
// the master data lacks, it has no master row, and the accessors that read the row throw.
class GearAbilityData {
public:
    explicit GearAbilityData(int guardianAbilityId);
    // An ability that one of the player's guardians has learned.
    explicit GearAbilityData(const api::UserGuardianAbility& record);

    const Shared<const api::UserGuardianAbility>& UserData() const { return user; }
    // Who has learned it; 0 without a record.
    int GuardianId() const { return user ? user->guardian_id : 0; }
    // The guardian level at which it is learned; 1 until somebody looks that up.
    int Level() const { return level; }
    void SetLevel(int value) { level = value; }

    const MasterRow<api::CacheMasterGuardianAbility>& MasterData() const { return master; }
    const std::string& Name() const { return master->name; }
    const std::string& ResourcePath() const { return master->resource_path; }
    const std::string& FlavorText() const { return master->flavor_text; }
    int Mode() const { return master->mode; } // A `CommonConstant::BATTLE_MODE`.
    // Whom it reaches; 0 stands for any.
    int TargetAttribute() const { return master->target_attribute; }
    int TargetWeaponCategory() const { return master->target_weapon_category; }
    int BuffGroupId() const { return master->buff_group_id; }

private:
    Shared<const api::UserGuardianAbility> user;
    MasterRow<api::CacheMasterGuardianAbility> master;
    int level = 1;
};

} // namespace orvane
