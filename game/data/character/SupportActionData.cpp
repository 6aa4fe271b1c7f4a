/*
 * Loads a support action's row and, if that exists, its details.
 */
#include "game/data/character/SupportActionData.h"

#include "game/data/master/MasterContainer.h"

namespace orvane {

SupportActionData::SupportActionData(int supportActionId)
    : master(MasterContainer::GetSupportActionMaster(supportActionId)) {
    // The details take no level, only the id.
    if (master) details = MasterContainer::GetSupportActionDetailMasters(supportActionId);
}

} // namespace orvane
