/*
 * Keeps numbers taken from players' records in a database table, so that players can be found by
 * them without loading each record. Trait objects register themselves by name, Note brings one
 * player's rows up to date with all registered traits, and the queries read only the table. They
 * see a change once Note has run for that player.
 */
#include "sample/server/Traits.h"

#include "engine/base/Parsing.h"

#include <fmt/format.h>

#include <map>
#include <set>
#include <stdexcept>

namespace orvane::sample {
namespace {

// The keys are views, so a trait's name must outlive the map, as a literal does.
std::map<std::string_view, const Trait*>& AllTraits() {
    static std::map<std::string_view, const Trait*> traits;
    return traits;
}

std::int64_t Number(const std::string& text) {
    return ParseNumber<std::int64_t>(text).value();
}

} // namespace

Trait::Trait(std::string_view name, Values (*valuesOf)(const Player&)) : name(name), valuesOf(valuesOf) {
    if (!AllTraits().emplace(name, this).second) throw std::logic_error(fmt::format("Two traits are named {}", name));
}

TraitIndex::TraitIndex(Database& database) : database(database) {
    // The key lets a player have several values of one trait, and holds the rows in the order in
    // which Find reads them. The second index serves the lookups by player.
    database.Run("CREATE TABLE IF NOT EXISTS traits (name TEXT, value INTEGER, player INTEGER,"
                 " PRIMARY KEY (name, value, player)) WITHOUT ROWID");
    database.Run("CREATE INDEX IF NOT EXISTS traits_by_player ON traits (player, name, value)");
}

std::vector<Bearer> TraitIndex::Lowest(const Trait& trait, ValueRange values, int count) const {
    return Find("value", trait, values, count);
}

std::vector<Bearer> TraitIndex::Highest(const Trait& trait, ValueRange values, int count) const {
    return Find("value DESC", trait, values, count);
}

std::vector<Bearer> TraitIndex::Find(const char* order, const Trait& trait, ValueRange values, int count) const {
    // The bounds are bound as text, hence the casts. Order and count become part of the statement
    // itself, so order must be fixed text from this file. A count of -1 is no limit in SQLite.
    const std::string statement = fmt::format("SELECT player, value FROM traits WHERE name = ? AND value BETWEEN"
                                              " CAST(? AS INTEGER) AND CAST(? AS INTEGER) ORDER BY {}, player LIMIT {}",
                                              order, count);
    std::vector<Bearer> found;
    for (const Database::Row& row :
         database.RunAll(statement.c_str(), {trait.name, std::to_string(values.least), std::to_string(values.most)}))
        found.emplace_back(Number(row[0]), Number(row[1]));
    return found;
}

std::optional<std::int64_t> TraitIndex::ValueOf(const Trait& trait, std::int64_t playerId) const {
    const auto row =
        database.Run("SELECT value FROM traits WHERE player = ? AND name = ?", {std::to_string(playerId), trait.name});
    return row ? std::optional(Number(row->front())) : std::nullopt;
}

void TraitIndex::Note(const Player& player) {
    const std::string id = std::to_string(player.id);
    const auto noted = database.RunAll("SELECT name, value FROM traits WHERE player = ?", {id});
    // Rows that are still valid are struck off this set, and what remains is deleted. With 5 and 7
    // noted and 7 and 9 now, 9 is inserted and 5 deleted. Rows of traits that no longer exist go
    // the same way.
    std::set<Database::Row> former(noted.begin(), noted.end());
    for (const auto& [name, trait] : AllTraits())
        for (const std::int64_t value : trait->valuesOf(player)) {
            const Database::Row row{std::string(name), std::to_string(value)};
            // A value listed twice is no longer in the set the second time, so the insert has to
            // ignore a row that is there.
            if (former.erase(row) == 0)
                database.Run("INSERT OR IGNORE INTO traits VALUES (?, ?, ?)", {name, row[1], id});
        }
    for (const Database::Row& row : former)
        database.Run("DELETE FROM traits WHERE name = ? AND value = ? AND player = ?", {row[0], row[1], id});
}

void TraitIndex::Forget(std::string_view playerId) {
    database.Run("DELETE FROM traits WHERE player = ?", {playerId});
}

std::string TraitIndex::Names() {
    std::string names;
    // The map is sorted, so the same traits give the same text whatever order they registered in.
    for (const auto& [name, trait] : AllTraits()) names += fmt::format("{} ", name);
    return names;
}

} // namespace orvane::sample
