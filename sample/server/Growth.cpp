/*
 * Spends materials and adds up the experience they are worth, and finds the level up to which a
 * guardian can grow.
 */
#include "sample/server/Growth.h"

namespace orvane::sample {

Meal SpendOnExperience(Call& call, const std::vector<api::Material>& materials, int effectType) {
    Meal meal;
    for (const auto& [id, number] : materials) {
        if (number == 0) continue;
        const auto& material = RequireRow(call.master.master_material, &api::CacheMasterMaterial::material_id, id);
        RequireSense(material.effect_type == effectType);
        meal.left.push_back(call.Owned().SpendMaterial(id, number));
        // Widened before it multiplies, so that a large number cannot overflow an int.
        meal.exp += std::int64_t(material.effect) * number;
    }
    RequireSense(meal.exp > 0);
    return meal;
}

int LevelMaxOf(const api::UserGuardian& guardian, const api::MasterPack& master) {
    int level = MasterOf(master, guardian).level_max;
    // Steps add up: an upper_count of 2 takes the rows for 1 and 2, not the one for 3.
    for (const auto& row : master.master_guardian_limit_break)
        if (row.guardian_id == guardian.guardian_id && row.upper_number <= guardian.upper_count)
            level += row.upper_level_max;
    return level;
}

} // namespace orvane::sample
