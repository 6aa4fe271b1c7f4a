#pragma once

#include <optional>
#include <string_view>
#include <vector>

namespace orvane {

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

} // namespace orvane
