#pragma once

#include "game/server/records/MasterTables.h"
#include "game/server/records/UserRecords.h"

namespace orvane::sample {

struct CharacterStats {
    int hp = 0;
    int attack = 0;
    int speed = 0;
};

// The values that the client's screens show: with level, limit breaks, skills and the weapon that the record names.
// A character who has left the tables has none.
CharacterStats StatsOf(const api::MasterPack& master, const api::UserCharacter& character);

// What the supports of a party add, from the sum of their values: once to its HP, and to each main member's attack.
int SupportShare(int sum);

} // namespace orvane::sample
