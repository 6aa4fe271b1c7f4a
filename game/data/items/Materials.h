#pragma once

#include "game/server/records/UserRecords.h"

namespace orvane {

// How many the player holds of the material with that master id.
int CountMaterial(int materialId);
// Takes over the whole counts that an answer lists.
void StoreMaterials(const std::vector<api::UserMaterial>& materials);

} // namespace orvane
