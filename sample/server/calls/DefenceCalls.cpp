/*
 * Offers the base maps by group, hands a player the own map to edit and keeps what comes back.
 * Base maps and their blank plans come from the tables, the player's plan from the DefencePlan
 * area. Loading turns one of the two into an editable map, and saving checks the plan before it
 * replaces the old one.
 */
#include "engine/base/Utf8.h"
#include "game/server/CommonConstant.h"
#include "game/server/requests/PvpRequests.h"
#include "sample/server/defence/BaseMap.h"
#include "sample/server/defence/DefencePlan.h"
#include "sample/server/defence/DefendedMap.h"

namespace orvane::sample {
namespace {

using namespace api;

Reply<PvpGetMapListRequest> ListBaseMaps(Call& call, const PvpGetMapListRequest&) {
    std::vector<PvpMapGroup> groups;
    for (const BaseMap& base : BaseMap::All(call.tables)) {
        // Looked up anew for each base map, because emplace_back may move the groups and leave an
        // older pointer dangling.
        PvpMapGroup* group = FindRow(groups, &PvpMapGroup::stage_num, base.stage_num);
        if (!group) group = &groups.emplace_back(base.stage_num, base.group_name);
        group->pvp_map_list.push_back({.map_id = base.map_id,
                                       .map_name = base.map_name,
                                       .map_bg_id = base.BlankPlan(call.tables).map_bg_id,
                                       .stage_total = base.stage_num,
                                       .route_type_name = base.route_type_name});
    }
    return {.pvp_map_group_list = std::move(groups), .page_total = 1};
}

// A player has one map, so the id counts only in a reset. That changes nothing here until the result is saved.
Reply<PvpLoadMapRequest> LoadMap(Call& call, const PvpLoadMapRequest& request) {
    const std::optional<PvpSave> saved = PlanOf(call.tables, call.player);
    const bool isReset = request.param.is_reset;
    const BaseMap& base =
        BaseMap::Of(call.tables, isReset ? request.param.map_id : DefenceMapIdOf(call.tables, call.player));
    // When this is false there is a saved plan, so it can be dereferenced below.
    const bool isBlank = !saved || isReset;
    PvpMap map = EditableMapOf(call, isBlank ? base.BlankPlan(call.tables) : *saved);
    const std::string ownName = call.player.name + "の庭"; // By which friends find it among the opponents.
    // The suffix takes two UTF-16 units, so a player name of PVP_MAP_NAME_MAX - 2 units just fits.
    // With a longer one the map keeps the name it has.
    if (isBlank && utf8::Utf16Length(ownName) <= CommonConstant::PVP_MAP_NAME_MAX) map.map_name = ownName;
    // Not the same as isBlank: a reset over a saved plan is blank but not new.
    map.is_new = !saved;
    return {.pvp_map = std::move(map)};
}

Reply<PvpSaveMapRequest> SaveMap(Call& call, const PvpSaveMapRequest& request) {
    RequireSoundPlan(call, request.param.pvp_save);
    call.player.Area<DefencePlan>().saved = request.param.pvp_save;
    return {};
}

const Routes defenceRoutes{Reads(ListBaseMaps), Reads(LoadMap), SaveMap};

} // namespace
} // namespace orvane::sample
