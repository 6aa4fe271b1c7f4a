/*
 * Starts, resumes, refills and abandons the map that a player is on. StartMap opens either an
 * arena attack or a quest, and the quest's map is stored as the open run in the player's MapRun
 * area. The other three work on that stored run: ResumeMap sends it again, Recover calls its
 * parties back, and Retire ends it.
 */
#include "game/server/requests/MapRequests.h"
#include "sample/server/News.h"
#include "sample/server/arena/Attack.h"
#include "sample/server/arena/ChallengePoints.h"
#include "sample/server/battle/StageBattle.h"
#include "sample/server/maps/MapLayout.h"
#include "sample/server/maps/MapParties.h"
#include "sample/server/maps/MapRun.h"
#include "sample/server/quests/QuestRun.h"

namespace orvane::sample {
namespace {

using namespace api;

Reply<MapStartRequest> StartMap(Call& call, const MapStartRequest& request) {
    // Done for both kinds of start, before either opens a map of its own.
    GiveUpOpenAttack(call);
    // A matching key makes this an attack on another player, and the quest part below is skipped.
    // The members are initialised in order, so the points are described as they stand after the
    // attack has begun.
    if (const std::string& key = request.param.pvp_matching_key; !key.empty())
        return {.map = BeginAttack(call, key, request.param.map_id).map, .pvp_point = ChallengePoints(call).Describe()};

    const BegunQuest begun = BeginQuest(call, request.param);
    const CacheMasterQuest& quest = begun.master;

    Map map = LayOutMap(call.tables, quest.map_id);
    // Quest rows may hold 0 here, which is raised to 1 so that at least one party can go out.
    map.sortie_party_max = std::max(quest.attackable_party, 1);
    PlaceEnemies(call.tables, map);
    // Tested once the enemies are in place and before OpenRun, so a map refused here does not
    // become the open run.
    Require(map.map_type != CommonConstant::MAP_TYPE::PVP && CanBeConquered(map), ERROR_CODE::FAILED,
            "このクエストは現在プレイできません。");
    // The invincible time is set on what BringParties returns, and again as the maximum in the run
    // below.
    BringParties(call, map, call.player.questParties).invincible_time = quest.invincible_millisecond;
    // A helper is optional, and joins only after the player's own parties have been brought in.
    if (begun.lent) BringHelper(map, begun.lent->helper, begun.lent->character);

    // The map is moved into the run, so from here on it must be read through run.map, as the reply
    // does.
    const OpenMap& run = OpenRun(call.player, {.map = std::move(map),
                                               .questId = quest.quest_id,
                                               .invincibleTimeMax = quest.invincible_millisecond,
                                               .mayContinue = quest.continue_flag != 0,
                                               .mayRecover = quest.recovery_flag != 0,
                                               .stamina = quest.stamina});
    return {.map = run.map, .stamina = call.Owned().Stamina(), .now_loading = {.synopsis_id = begun.synopsisId}};
}

Reply<MapResumeRequest> ResumeMap(Call& call, const MapResumeRequest& request) {
    const std::optional<OpenMap>& run = call.player.Area<MapRun>().openMap;
    // The token ties the request to this very run: a client that still holds the token of an
    // earlier one is refused. Testing run first also guards the access when no map is open.
    Require(run && run->token == request.param.map_token, ERROR_CODE::VALIDATION_REQUEST_NOT_DATA_MATCH,
            "中断したクエストを再開できませんでした。");
    return {.map = run->map, .header_ui = HeaderWithNews(call)};
}

// The parties come back to the camp, from where they can be sent out anew. What they have cleared stays cleared.
Reply<MapRecoveryRequest> Recover(Call& call, const MapRecoveryRequest&) {
    OpenMap& run = RequireRun(call);
    Require(run.mayRecover, ERROR_CODE::FAILED, "このクエストでは全回復できません。");
    // A reference into the stored map, so that the changes in the loop last beyond this call.
    std::vector<SortieParty>& parties = OwnSide(run.map).party_list;
    // At least one party must be out, or there would be nobody to bring back.
    RequireSense(std::ranges::any_of(parties, &SortieParty::sortie_flag));
    for (SortieParty& party : parties) {
        party.sortie_flag = false;
        party.current_stage_id = 0;
    }
    // Its party now stands in the camp, so the battle must not stay open.
    call.player.Area<MapRun>().openBattle.reset();
    return {.battle_continue = Refill(call)};
}

// Never refused: a player must be able to leave a map of which the server knows nothing any more.
Reply<MapRetireRequest> Retire(Call& call, const MapRetireRequest& request) {
    const std::optional<OpenMap>& run = call.player.Area<MapRun>().openMap;
    // A retire that names another map than the open one is answered as a success but leaves the
    // open run as it is.
    if (!run || run->map.map_id != request.param.map_id) return {};
    // An attack has a result to settle, which goes back in the reply. A quest is just closed and
    // brings an empty reply.
    if (IsAttack(run->map)) {
        AttackEnd end = FinishAttack(call, false);
        return {.update_user = std::move(end.update_user),
                .pvp_result = end.pvp_result,
                .change_result = end.change_result};
    }
    CloseRun(call.player);
    return {};
}

const Routes mapRoutes{StartMap, ResumeMap, Recover, Retire};

} // namespace
} // namespace orvane::sample
