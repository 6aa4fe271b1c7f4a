/*
 * Loads the tables that steer the presentation and draws single rows from them by weight. The
 * summary of a draw becomes a key, the key selects a list of weights, and the drawn position
 * selects the row, which is returned by column. Loading only proves that each file exists and can
 * be read; whether weights, rows and columns fit together is checked at each draw, before anything
 * is indexed.
 */
#include "game/screens/gacha/presentation/SortTable.h"

#include "engine/data/Record.h"
#include "engine/data/TextAsset.h"
#include "game/framework/resource/Resource.h"

#include <fmt/format.h>

#include <limits>
#include <numeric>

namespace orvane {

namespace {

constexpr std::array tableNames{"vive_scenario",     "poem",
                                "gate_stepup_tbl1",  "gate_stepup_tbl2",
                                "gate_stepup_tbl3",  "gate_stepup_tbl4",
                                "vive_taiming_tbl1", "vive_taiming_tbl2",
                                "vive_taiming_tbl3", "reverse_tbl1",
                                "tap_tbl1",          "tap_tbl2"};

// Takes each weight off the drawn number until it falls below zero. With weights 2, 0, 3 the
// number is 0 to 4: 0 and 1 give the first row, 2 to 4 the third, and a weight of 0 is never hit.
// If all are 0, the loop finds nothing and the first row is taken.
std::size_t DrawPosition(const std::vector<int>& weights, int sum, const RandomBelow& random) {
    if (weights.empty()) return 0;
    int rest = random(sum);
    for (std::size_t position = 0; position < weights.size(); ++position)
        if ((rest -= weights[position]) < 0) return position;
    return 0;
}

std::expected<TypeResult, std::string> ByColumn(const SortTable::KeysValues& row) {
    if (row.keys.size() != row.values.size()) return std::unexpected("a row has not one value for each column");
    TypeResult result;
    // emplace would silently keep the first of two equal columns, so its answer is checked.
    for (std::size_t column = 0; column < row.keys.size(); ++column)
        if (!result.emplace(row.keys[column], row.values[column]).second)
            return std::unexpected("a row has two columns " + row.keys[column]);
    return result;
}

} // namespace

// A newly added clan character that is owned for the first time gives "new_cl_pre". Any rarity
// other than 4, 5 and the clan's counts as "r3", including the 0 of an empty summary.
std::string DrawSummary::PatternKey() const {
    return fmt::format("{}_{}_{}",
                       type == Pickup       ? "pic"
                       : type == NewlyAdded ? "new"
                                            : "def",
                       rarity == clanRarity ? "cl"
                       : rarity == 5        ? "r5"
                       : rarity == 4        ? "r4"
                                            : "r3",
                       isFirstOwned ? "pre" : "new");
}

std::expected<TypeResult, std::string> SortTable::ProductionLottery(const DrawSummary& draw,
                                                                    const RandomBelow& random) const {
    const std::string key = draw.PatternKey();
    // Exactly one match and equal lengths make the lookup below valid without a test for the end.
    if (patterns.keys.size() != patterns.values.size() || std::ranges::count(patterns.keys, key) != 1)
        return std::unexpected("there is not exactly one list of weights for " + key);

    const std::vector<int>& weights =
        patterns.values[std::ranges::find(patterns.keys, key) - patterns.keys.begin()].values;
    // Adding in 64 bits keeps the sum from overflowing before it is compared with the range of
    // int.
    const auto sum = std::accumulate(weights.begin(), weights.end(), std::int64_t{0});
    // No weights at all is allowed and means the first row, so there must be at least one row.
    if (results.empty() || (!weights.empty() && weights.size() != results.size()))
        return std::unexpected(key + " has not one weight for each row");
    // A negative weight would raise the remainder in DrawPosition and upset the shares of the rows
    // after it.
    if (sum > std::numeric_limits<int>::max() || std::ranges::any_of(weights, [](int weight) { return weight < 0; }))
        return std::unexpected(key + " has weights out of range");
    return ByColumn(results[DrawPosition(weights, static_cast<int>(sum), random)]);
}

std::expected<SortTables, std::string> LoadSortTables() {
    SortTables tables;
    for (const std::string name : tableNames) {
        const auto file = BuiltinAssets::Get<TextAsset>("Lottery/table/" + name);
        if (!file) return std::unexpected(fmt::format("the table {} is missing", name));
        // The entry is created in the map and filled in place. On an error the whole map is
        // dropped, so a caller never sees an incomplete set.
        if (const auto read = ReadJson(file->text, tables[name]); !read)
            return std::unexpected(fmt::format("{}: {}", file->path, read.error()));
    }
    return tables;
}

} // namespace orvane
