#pragma once

#include <expected>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace orvane {

// What the presentation knows of a draw: its best character.
struct DrawSummary {
    enum Type { Ordinary = 0, Pickup = 1, NewlyAdded = 2 };
    static constexpr int clanRarity = 6;

    // Names the tables' list of weights, such as "pic_r5_pre".
    std::string PatternKey() const;
    bool operator==(const DrawSummary&) const = default;

    Type type = Ordinary;
    int rarity = 0;
    bool isFirstOwned = false;
};

// A uniform whole number from 0 up to, but without, `bound`; 0 for a bound of 0.
using RandomBelow = std::function<int(int bound)>;

// A row of a table: its values by their columns.
using TypeResult = std::map<std::string, std::string, std::less<>>;

// One of the tables that choose how a draw is presented: its rows, and their weights for each kind of draw. The member
// names are the keys of its JSON file.
struct SortTable {
    struct KeysValues {
        std::vector<std::string> keys;
        std::vector<std::string> values;
    };
    struct LotteryTable {
        std::vector<int> values; // One weight a row.
    };
    struct DistributionTable {
        std::vector<std::string> keys;
        std::vector<LotteryTable> values;
    };

    // Draws a row by weight; the first when there is no weight at all. An error says what is wrong with the table.
    std::expected<TypeResult, std::string> ProductionLottery(const DrawSummary& draw, const RandomBelow& random) const;

    std::string SortTableName;
    std::vector<std::string> types;
    std::vector<KeysValues> results;
    DistributionTable patterns;
};

// All twelve, by name.
using SortTables = std::map<std::string, SortTable, std::less<>>;

// From the built-in resources. An error names the table that is missing or no JSON.
std::expected<SortTables, std::string> LoadSortTables();

} // namespace orvane
