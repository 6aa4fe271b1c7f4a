#include "game/data/equipment/GearAbilityData.h"

#include "game/data/master/MasterContainer.h"

namespace orvane {

GearAbilityData::GearAbilityData(int guardianAbilityId)
    : master(guardianAbilityId != 0 ? MasterContainer::GetGuardianAbilityMaster(guardianAbilityId) : nullptr) {}

GearAbilityData::GearAbilityData(const api::UserGuardianAbility& record) : GearAbilityData(record.guardian_ability_id) {
    user = MakeShared<const api::UserGuardianAbility>(record);
}

} // namespace orvane
