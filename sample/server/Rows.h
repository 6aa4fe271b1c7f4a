#pragma once

// Looking rows up by one of their members. The sample's tables and a player's lists are short, so these just search.
//
// Where the id comes from says which to take. For one that a request names it is `RequireRow`, which rejects the call.
// For one that the server has stored it is `FindRow`, and to go on without: rows leave the tables while their ids stay
// in the records, and whoever is refused for such an id is refused for ever. What a player owns always has its row,
// which `MasterOf` gives.

#include "engine/base/FindOrNull.h"
#include "sample/server/Rejection.h"

#include <algorithm>
#include <cstdint>
#include <typeinfo>
#include <utility>
#include <vector>

namespace orvane::sample {

// Null when there is none, or none any more.
template <class Rows, class Member> auto* FindRow(Rows& rows, Member key, std::int64_t value) {
    return FindOrNull(rows, value, key);
}

// Rejects the call, and tells the log what was sought.
[[noreturn]] void RejectForWantOf(const std::type_info& row, std::int64_t id);

// Rejects the call when there is none.
template <class Rows, class Member> auto& RequireRow(Rows& rows, Member key, std::int64_t value) {
    auto* row = FindRow(rows, key, value);
    if (!row) RejectForWantOf(typeid(std::remove_pointer_t<decltype(row)>), value);
    return *row;
}

// Of a table that has a row for each level, in whatever order: that level's. For one that has left the table it is the
// last below, or else the first; a table without any row gives a blank one.
template <class Row, class Level> const Row& RowAtLevel(const std::vector<Row>& rows, Level Row::* key, int level) {
    static const Row blank;
    const auto distance = [&](const Row& row) { return std::pair(row.*key > level, std::abs(row.*key - level)); };
    return rows.empty() ? blank : *std::ranges::min_element(rows, {}, distance);
}

template <class Row, class Member>
std::vector<Row> RowsWith(const std::vector<Row>& rows, Member key, std::int64_t value) {
    std::vector<Row> found;
    for (const Row& row : rows)
        if (row.*key == value) found.push_back(row);
    return found;
}

// Several guardians may have learned the same ability. Null when this one has not.
template <class Abilities> auto* FindAbility(Abilities& learned, int guardianId, int abilityId) {
    return FindIfOrNull(learned, [&](const auto& ability) {
        return ability.guardian_id == guardianId && ability.guardian_ability_id == abilityId;
    });
}

// Of the character, guardian or weapon with that id, or of all for the id 0.
template <class Row> void ClearNewMarks(std::vector<Row>& rows, std::int64_t Row::* key, std::int64_t id) {
    if (id != 0)
        RequireRow(rows, key, id).new_flag = 0;
    else
        for (Row& row : rows) row.new_flag = 0;
}

} // namespace orvane::sample
