/*
 * Builds the empty board of a map from its table rows, and finds the way across it. LayOutMap
 * needs the stages in place first, since the routes are checked against them and the pictures are
 * gathered from them. WayToTheBoss then follows the routes of such a board in both directions.
 */
#include "sample/server/maps/MapLayout.h"

#include "engine/data/Record.h"
#include "sample/server/Rows.h"

namespace orvane::sample {

using namespace api;

struct MapRow {
    int map_id = 0;
    int map_type = 0; // MAP_TYPE
    int map_bg_id = 0;
    int position_x = 0; // The first tile that it shows,
    int position_y = 0;
    int size_w = 0; // and how many.
    int size_h = 0;
    std::string town_ab_key;
    int bgm_id = 0;
};

struct MapStageRow {
    int map_id = 0;
    int stage_id = 0;
    int stage_type = 0; // STAGE_TYPE
    int vignette_id = 0;
    int position_x = 0;
    int position_y = 0;
};

struct MapRouteRow {
    int map_id = 0;
    int start_map_stage_id = 0;
    int end_map_stage_id = 0;
    std::vector<RoutePoint> point_list;
};

namespace {

const Table<MapRow> maps("map");
const Table<MapStageRow> mapStages("map_stage");
const Table<MapRouteRow> mapRoutes("map_route");

// Stages may share a picture, so one that is already listed is not added again. An id that the
// master data lacks is skipped.
void ListVignette(Map& map, const MasterPack& master, int vignetteId) {
    const auto* row = FindRow(master.master_map_vignette, &CacheMasterMapVignette::map_vignette_id, vignetteId);
    if (row && !FindRow(map.vignette_list, &MapVignette::vignette_id, vignetteId))
        map.vignette_list.push_back(
            {.vignette_id = vignetteId, .file_name = row->file_name, .asset_path = row->asset_path});
}

} // namespace

Map LayOutMap(const Tables& tables, int mapId) {
    const MapRow* found = FindRow(tables[maps], &MapRow::map_id, mapId);
    if (!found) return {.map_id = mapId};
    const MapRow& row = *found;
    Map map{.map_id = mapId,
            .map_type = row.map_type,
            .map_bg_id = row.map_bg_id,
            .town = ConvertRecord<Town>(row),
            .stage_list = ConvertRecord<std::vector<Stage>>(RowsWith(tables[mapStages], &MapStageRow::map_id, mapId)),
            .stage_route_list =
                ConvertRecord<std::vector<StageRoute>>(RowsWith(tables[mapRoutes], &MapRouteRow::map_id, mapId)),
            .bgm_id = row.bgm_id};
    // Drops a route when its start or its end is not among the stages of this map.
    std::erase_if(map.stage_route_list, [&](const StageRoute& route) {
        return !FindRow(map.stage_list, &Stage::stage_id, route.start_map_stage_id) ||
               !FindRow(map.stage_list, &Stage::stage_id, route.end_map_stage_id);
    });
    if (const auto* ground = FindRow(tables.master.master_map_bg, &CacheMasterMapBg::map_bg_id, row.map_bg_id))
        map.bg_list.push_back(
            {.bg_id = ground->map_bg_id, .file_name = ground->file_name, .asset_path = ground->asset_path});
    for (const Stage& stage : map.stage_list) ListVignette(map, tables.master, stage.vignette_id);
    return map;
}

// Searches outward from the start, one route further at a time, so the first way found to a stage
// is a shortest one. A route counts as one whatever its points; among equal ways the order of the
// route list decides.
std::vector<int> WayToTheBoss(const Map& map) {
    using CommonConstant::STAGE_TYPE;
    const Stage* start = FindRow(map.stage_list, &Stage::stage_type, STAGE_TYPE::START);
    const Stage* boss = FindRow(map.stage_list, &Stage::stage_type, STAGE_TYPE::BOSS);
    if (!start || !boss) return {};
    std::map<int, std::vector<int>> wayTo{{start->stage_id, {}}};
    std::vector<int> reached{start->stage_id};
    // Goes by index because reached grows inside the loop, which can invalidate iterators.
    for (std::size_t next = 0; next < reached.size(); ++next) {
        const int here = reached[next];
        for (const StageRoute& route : map.stage_route_list) {
            if (route.start_map_stage_id != here && route.end_map_stage_id != here) continue;
            // Both ends less this one give the other: on a route between 4 and 7, seen from 7, 4 +
            // 7 - 7 = 4.
            const int there = route.start_map_stage_id + route.end_map_stage_id - here;
            // Fails for a stage that already has a way. That keeps the earlier way, which is no
            // longer than this one, and ends the search when routes form a circle.
            if (!wayTo.try_emplace(there, wayTo[here]).second) continue;
            wayTo[there].push_back(there);
            reached.push_back(there);
        }
    }
    // A boss that was never reached has no entry, and the lookup then makes an empty way.
    return wayTo[boss->stage_id];
}

} // namespace orvane::sample
