#include "sample/server/defence/BaseMap.h"

#include "engine/data/Record.h"
#include "sample/server/Rows.h"
#include "sample/server/defence/StageBuffs.h"
#include "sample/server/maps/MapLayout.h"

namespace orvane::sample {

using namespace api;

static const Table<BaseMap> baseMaps("pvp_base_map");

const std::vector<BaseMap>& BaseMap::All(const Tables& tables) {
    return tables[baseMaps];
}

const BaseMap& BaseMap::Of(const Tables& tables, int mapId) {
    return RequireRow(All(tables), &BaseMap::map_id, mapId);
}

// The attributes take turns, so that none is over its limit from the start.
PvpSave BaseMap::BlankPlan(const Tables& tables) const {
    const Map board = LayOutMap(tables, map_id);
    PvpSave plan{.map_id = map_id, .map_name = "オリジナルマップ", .map_bg_id = board.map_bg_id};
    std::size_t turn = 0;
    for (const Stage& stage : board.stage_list) {
        PvpSaveStage& planned = plan.stage_list.emplace_back(stage.stage_id, 0, stage.vignette_id);
        if (stage.stage_type != CommonConstant::STAGE_TYPE::START)
            planned.buff_attribute_list = {{buffAttributes[turn++ % buffAttributes.size()], 1}};
    }
    return plan;
}

} // namespace orvane::sample
