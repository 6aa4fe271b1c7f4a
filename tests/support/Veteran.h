#pragma once

// Players who have been here for long, and content that changes under them.

#include "sample/server/Possessions.h"
#include "sample/server/Tables.h"

#include <functional>
#include <string_view>

namespace orvane::test {

// The packed ones, read once.
const sample::Tables& SampleTables();

// For `Start::prepare`, or a new player's record: one of everything that can be had, a present of each kind, three
// parties, and every quest cleared.
void MakeVeteran(sample::Player& player, sample::Possessions owned);

// Which rows leave the tables. `table` is a file's name without its extension, and `row` counts from 0 to `rows`.
using Loss = std::function<bool(std::string_view table, std::size_t row, std::size_t rows)>;
// Takes them out, and with them whatever can no longer be given or fought.
void LoseRows(sample::Tables& tables, const Loss& isLost);

} // namespace orvane::test
