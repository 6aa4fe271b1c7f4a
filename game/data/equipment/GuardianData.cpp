#include "game/data/equipment/GuardianData.h"

#include "engine/base/Numbers.h"
#include "game/data/items/Materials.h"
#include "game/data/master/MasterContainer.h"

namespace orvane {

GearAbilityData::GearAbilityData(int guardianAbilityId)
    : master(guardianAbilityId != 0 ? MasterContainer::GetGuardianAbilityMaster(guardianAbilityId) : nullptr) {}

GearAbilityData::GearAbilityData(const api::UserGuardianAbility& record) : GearAbilityData(record.guardian_ability_id) {
    user = MakeShared<const api::UserGuardianAbility>(record);
}

GuardianData::GuardianData(const api::UserGuardian& record)
    : master(MasterContainer::GetGuardianMaster(record.guardian_id)), user(MakeShared<api::UserGuardian>(record)) {
    for (const int id :
         {record.accel_ability_id, record.charge_ability_id, record.shield_ability_id, record.defense_ability_id})
        abilities.emplace_back(id);
}

std::string GuardianData::WorldName() const {
    const auto world = MasterContainer::GetWorldMaster(master->world_id);
    return world ? world->name : "";
}

MasterRows<api::CacheMasterGuardianGrowth> GuardianData::GrowthGroup() const {
    return MasterContainer::GetGuardianGrowthMasterGroupId(master->growth_group_id);
}

int GuardianData::ShieldAt(const api::CacheMasterGuardian& master, int level) {
    const auto growth = MasterContainer::GetGuardianGrowthMasterGroupIdAndLevel(master.growth_group_id, level);
    return ClampToInt(std::int64_t{master.hp} + (growth ? growth->add_hp : 0));
}

int GuardianData::LimitBreakLevelMax() const {
    std::int64_t cap = LevelMax();
    for (const auto& limitBreak : MasterContainer::GetGuardianLimitBreakMasterList(GuardianId()))
        if (limitBreak->upper_number <= UpperCount()) cap += limitBreak->upper_level_max;
    return ClampToInt(cap);
}

int GuardianData::Orb() const {
    const auto limitBreaks = MasterContainer::GetGuardianLimitBreakMasterList(GuardianId());
    return limitBreaks.empty() ? 0 : CountMaterial(limitBreaks[0]->material_id);
}

} // namespace orvane
