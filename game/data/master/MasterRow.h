#pragma once

#include "engine/base/Shared.h"
#include "game/server/records/MasterTables.h"

#include <vector>

namespace orvane {

// A row of a master table. It stays readable after the next download has replaced it.
template <class Row> using MasterRow = Shared<const Row>;
template <class Row> using MasterRows = std::vector<MasterRow<Row>>;

} // namespace orvane
