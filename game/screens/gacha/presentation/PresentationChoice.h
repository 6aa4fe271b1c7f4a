#pragma once

// The server decides what is drawn; these functions decide how it is shown. They touch no store.

#include "engine/base/Shared.h"
#include "game/screens/gacha/presentation/SortTable.h"
#include "game/server/records/GachaRecords.h"

#include <optional>
#include <string_view>
#include <vector>

namespace orvane {

namespace api {
struct CacheMasterCharacter;
}

// A cue that sounds some seconds after its part has begun.
struct SeRecord {
    std::string_view seName;
    float delay = 0;
};

// One film of the show, and what goes with its start.
struct PartInfo {
    std::string_view movieName;
    std::vector<std::string_view> changedSe;
    std::vector<SeRecord> delaySes;
    bool isVive = false;
    float delay = 0; // Of a cut-in: the seconds from the player's tap.
};

// The play list of one show.
struct ProductionTable {
    std::vector<PartInfo> loadingTable; // The last is repeated until the scene has loaded.
    std::vector<PartInfo> mainTable;    // One after the other, from the player's tap.
    std::optional<PartInfo> cutIn;
    bool vibratesAtOpening = false;
    bool vibratesAtTap = false;
};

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
