#pragma once

#include "sample/server/Call.h"

namespace orvane::sample {

// What awaits a party on one stage of a quest's map, and what it gets for winning there.
struct StageBattle {
    // Rejects the call when the stage has no row.
    static const StageBattle& Of(const Tables& tables, int mapId, int stageId);
    static const StageBattle* Find(const Tables& tables, int mapId, int stageId);

    int map_id = 0;
    int stage_id = 0;
    int stage_bg_id = 0;
    std::vector<int> enemy_ids; // The leader first.
    float leader_scale = 0;     // 0 for the usual size.
    int caution_type = 0;       // CAUTION_TYPE
    int item_type = 0;          // BUFF_ITEM_TYPE
    int boxes = 0;              // For a win within the invincible time.
    int late_boxes = 0;         // For a later win.
    int guardian_points = 0;
};

// Its enemies, each in its place and with all its HP.
api::EnemyParty MusterEnemies(const api::MasterPack& master, const StageBattle& battle, bool isBoss);

// Puts on each stage of a quest's map what awaits a party there: its enemies, their attribute, a caution, an item.
void PlaceEnemies(const Tables& tables, api::Map& map);
// Whether there is a way to the boss, and somebody to fight on every stage. Nobody is to set out for another map: it
// has no end.
bool CanBeConquered(const api::Map& map);

} // namespace orvane::sample
