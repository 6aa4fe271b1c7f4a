/*
 * Reads and replaces the player's material counts in the `HeldItems` service.
 */
#include "game/data/items/Materials.h"

#include "engine/base/Services.h"
#include "game/data/items/HeldItems.h"

namespace orvane {

int CountMaterial(int materialId) {
    // The stock is keyed by the id of the player's record, so a master id takes a search; the
    // first match counts.
    const auto held = Service<HeldItems>().materials.First(
        [&](const api::UserMaterial& material) { return material.material_id == materialId; });
    return held ? held->number : 0;
}

void StoreMaterials(const std::vector<api::UserMaterial>& materials) {
    for (const api::UserMaterial& material : materials) Service<HeldItems>().materials.Replace(material);
}

} // namespace orvane
