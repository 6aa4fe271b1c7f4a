#include "sample/server/Growth.h"

namespace orvane::sample {

Meal SpendOnExperience(Call& call, const std::vector<api::Material>& materials, int effectType) {
    Meal meal;
    for (const auto& [id, number] : materials) {
        if (number == 0) continue;
        const auto& material = RowWith(call.master.master_material, &api::CacheMasterMaterial::material_id, id);
        RequireSense(material.effect_type == effectType);
        meal.left.push_back(call.Owned().SpendMaterial(id, number));
        meal.exp += std::int64_t(material.effect) * number;
    }
    RequireSense(meal.exp > 0);
    return meal;
}

} // namespace orvane::sample
