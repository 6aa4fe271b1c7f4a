#pragma once

#include "game/server/records/PvpRecords.h"
#include "sample/server/Call.h"

namespace orvane::sample {

// A player's defence map with the parties as they are now, ready to be attacked.
struct DefendedMap {
    // It has the owner's side, with the parties that stand on it. A stage holds one of them as its `pvp_enemy_party`,
    // with the boss party's guardian, or else the base map's monsters. `BattleBuffsOf` gives a stage's buffs.
    api::Map map;
    std::string name;
    std::string comment;
    int totalPower = 0;
};

// Empty for a player who has never saved one.
std::optional<DefendedMap> DefendedMapOf(const Call& call, const Player& owner);
// Of the saved map, or else of the first base map.
int DefenceMapIdOf(const Tables& tables, const Player& player);
// The `stage_bg_id` that goes with the ground that the owner has chosen.
int BattleGroundOf(const api::MasterPack& master, const api::Map& map);

// That plan for the caller's editor, with all that they may choose from.
api::PvpMap EditableMapOf(const Call& call, const api::PvpSave& plan);

} // namespace orvane::sample
