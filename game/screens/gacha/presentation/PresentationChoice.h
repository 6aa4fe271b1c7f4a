#pragma once

// The server decides what is drawn; these functions decide how it is shown. They touch no store.

#include "engine/base/Shared.h"
#include "game/screens/gacha/presentation/ProductionTable.h"
#include "game/screens/gacha/presentation/SortTable.h"
#include "game/server/records/GachaRecords.h"

namespace orvane {

namespace api {
struct CacheMasterCharacter;
}

// A result together with its character's master row.
struct DrawnCharacter {
    Shared<const api::GachaResult> result;
    Shared<const api::CacheMasterCharacter> master;
};

// Of equally rare characters the later counts, but none displaces a clan character.
DrawSummary SummarizeDraw(const std::vector<DrawnCharacter>& draw);

// Five or six draws from the tables. An error names the table that is malformed.
std::expected<ProductionTable, std::string> ChoosePresentation(const DrawSummary& draw, const SortTables& tables,
                                                               const RandomBelow& random);

} // namespace orvane
