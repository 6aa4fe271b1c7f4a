/*
 * Parses the whole master pack before installing it, so bad JSON throws std::invalid_argument and
 * leaves the stored tables alone.
 */
#include "tests/support/Records.h"

#include "engine/data/Json.h"
#include "game/data/master/MasterContainer.h"

#include <stdexcept>

namespace orvane::test {

void LoadMasters(std::string_view json) {
    auto pack = FromJson<api::MasterPack>(json);
    if (!pack) throw std::invalid_argument(pack.error());
    MasterContainer::SetMasterPack(std::move(*pack));
}

} // namespace orvane::test
