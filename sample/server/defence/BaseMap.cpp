/*
 * Reads the boards for defence maps from their table and makes the blank plan that a player starts
 * from. `All`, `Find` and `Of` share one test, which lays the board out, puts its monsters on it
 * and asks whether it can be conquered, so a board that fails it counts as missing everywhere.
 */
#include "sample/server/defence/BaseMap.h"

#include "engine/data/Record.h"
#include "sample/server/Rows.h"
#include "sample/server/battle/StageBattle.h"
#include "sample/server/defence/StageBuffs.h"
#include "sample/server/maps/MapLayout.h"

namespace orvane::sample {

using namespace api;

static const Table<BaseMap> baseMaps("pvp_base_map");

static bool CanBeConquered(const Tables& tables, const BaseMap& base) {
    Map board = LayOutMap(tables, base.map_id);
    PlaceEnemies(tables, board);
    return CanBeConquered(board);
}

std::vector<BaseMap> BaseMap::All(const Tables& tables) {
    // A copy, because the table itself must keep the boards that are dropped here.
    std::vector<BaseMap> all = tables[baseMaps];
    std::erase_if(all, [&](const BaseMap& base) { return !CanBeConquered(tables, base); });
    return all;
}

const BaseMap* BaseMap::Find(const Tables& tables, int mapId) {
    const BaseMap* base = FindRow(tables[baseMaps], &BaseMap::map_id, mapId);
    return base && CanBeConquered(tables, *base) ? base : nullptr;
}

const BaseMap& BaseMap::Of(const Tables& tables, int mapId) {
    const BaseMap* base = Find(tables, mapId);
    RequireSense(base);
    return *base;
}

// A board whose own ground or picture has left the table gets the first.
static int OneOf(const auto& rows, auto key, int id) {
    // With an empty table there is no first row to fall back on, so the id stays as it is.
    return rows.empty() || FindRow(rows, key, id) ? id : rows.front().*key;
}

// The attributes take turns, so that none is over its limit from the start.
PvpSave BaseMap::BlankPlan(const Tables& tables) const {
    const Map board = LayOutMap(tables, map_id);
    const MasterPack& master = tables.master;
    PvpSave plan{.map_id = map_id,
                 .map_name = "オリジナルマップ",
                 .map_bg_id = OneOf(master.master_map_bg, &CacheMasterMapBg::map_bg_id, board.map_bg_id)};
    std::size_t turn = 0;
    for (const Stage& stage : board.stage_list) {
        PvpSaveStage& planned = plan.stage_list.emplace_back(
            stage.stage_id, 0,
            OneOf(master.master_map_vignette, &CacheMasterMapVignette::map_vignette_id, stage.vignette_id));
        // A start stage gets no attribute and doesn't use up a turn: the stage after it takes the
        // next one in `buffAttributes`, and after the last the first comes round again.
        if (stage.stage_type != CommonConstant::STAGE_TYPE::START)
            planned.buff_attribute_list = {{buffAttributes[turn++ % buffAttributes.size()], 1}};
    }
    return plan;
}

} // namespace orvane::sample
