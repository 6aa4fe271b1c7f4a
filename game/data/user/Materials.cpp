/*
 * Counts a material by its master id, giving 0 when none is held, and writes a list of records
 * over the held ones.
 */
#include "game/data/user/Materials.h"

#include "game/data/user/UserContainer.h"

namespace orvane {

int CountMaterial(int materialId) {
    const auto held = UserContainer::GetUserMaterialId(materialId);
    return held ? held->number : 0;
}

void StoreMaterials(const std::vector<api::UserMaterial>& materials) {
    for (const api::UserMaterial& material : materials) UserContainer::SetUserMaterial(material);
}

} // namespace orvane
