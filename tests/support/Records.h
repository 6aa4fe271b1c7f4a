#pragma once

// Short ways to set up and to look at the game's records.

#include <functional>
#include <string_view>
#include <vector>

namespace orvane::test {

// Stores the tables of a `MasterPack` written as JSON: {"master_buff": [{"buff_id": 1}]}.
void LoadMasters(std::string_view json);

// One number from each of a list of `Shared`, and 0 for an absent one: `Ids(party.mainParty, &CharacterData::Level)`.
std::vector<long> Ids(const auto& list, auto member) {
    std::vector<long> ids;
    for (const auto& record : list) ids.push_back(record ? std::invoke(member, *record) : 0);
    return ids;
}

} // namespace orvane::test
