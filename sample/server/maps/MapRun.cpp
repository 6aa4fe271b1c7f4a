/*
 * Keeps the map a player has open in the player's own record, together with the battle that may be
 * open on it. The run has to be opened before the rest is of use: RequireRun rejects a call
 * without one. The lookups then hand out references into that map, so what a caller changes
 * through them stays in the run.
 */
#include "sample/server/maps/MapRun.h"

#include "engine/data/Record.h"
#include "sample/server/Secrets.h"

ORVANE_RECORD(orvane::sample::MapRun);

namespace orvane::sample {

using namespace api;

OpenMap& OpenRun(Player& player, OpenMap run) {
    // This clears the whole area, so a battle left open on the earlier map goes too. Replacing the
    // map alone would leave that battle behind.
    CloseRun(player);
    run.token = RandomText(16);
    return player.Area<MapRun>().openMap.emplace(std::move(run));
}

void CloseRun(Player& player) {
    player.Area<MapRun>() = {};
}

OpenMap& RequireRun(Call& call) {
    std::optional<OpenMap>& run = call.player.Area<MapRun>().openMap;
    Require(run.has_value(), ERROR_CODE::VALIDATION_REQUEST_NOT_DATA_MATCH, "進行中のクエストがありません。");
    return *run;
}

Stage& StageOf(Map& map, int stageId) {
    return RequireRow(map.stage_list, &Stage::stage_id, stageId);
}

bool IsWithinReach(const Map& map, int stageId) {
    return std::ranges::any_of(map.stage_route_list, [&](const StageRoute& route) {
        if (route.start_map_stage_id != stageId && route.end_map_stage_id != stageId) return false;
        // The sum of both ends less this stage is the stage at the other end: for a route from 3
        // to 7 and stage 7 it is 3 + 7 - 7 = 3.
        const Stage* next =
            FindRow(map.stage_list, &Stage::stage_id, route.start_map_stage_id + route.end_map_stage_id - stageId);
        return next && (next->clear_flag || next->stage_type == CommonConstant::STAGE_TYPE::START);
    });
}

SortieParty& PartyOf(Map& map, int partyNo) {
    return RequireRow(OwnSide(map).party_list, &SortieParty::party_no, partyNo);
}

MapPlayer& OwnSide(Map& map) {
    // The first entry counts as the player's own side, and front() needs a list that is not empty.
    RequireSense(!map.player_list.empty());
    return map.player_list.front();
}

const MapPlayer& OwnSide(const Map& map) {
    RequireSense(!map.player_list.empty());
    return map.player_list.front();
}

BattleContinue Refill(Call& call) {
    // This comes before the payment, so no Quartz is spent without an open map.
    OpenMap& run = RequireRun(call);
    call.Owned().SpendQuartz(CommonConstant::BATTLE_CONTINUE_PRICE);

    MapPlayer& side = OwnSide(run.map);
    for (SortieParty& party : side.party_list) party.hp_total = party.hp_max_total;
    side.gear_gauge.num = side.gear_gauge.max;
    side.invincible_time = run.invincibleTimeMax;
    return {.sortie_party_list = side.party_list,
            .invincible_time = side.invincible_time,
            .guardian_gauge = side.guardian_gauge,
            .gear_gauge = side.gear_gauge,
            .buff_list = run.map.buff_list,
            .buff_item_list = run.map.buff_item_list,
            .quartz_charge = call.player.paidQuartz,
            .quartz_free = call.player.freeQuartz};
}

} // namespace orvane::sample
