/*
 * Picks one step of automatic play from the stages, roads and parties now on the map.
 * `AutoShortest` searches the roads outwards from the boss, takes the best placed party and
 * follows its path to the first stage that is not moveable yet. `AutoComplete` ignores distance
 * and goes by the order of the stages. Both give nothing when there is no party or no target.
 */
#include "game/screens/quest/map/QuestMapAutoController.h"

#include "engine/base/Log.h"
#include "game/map/CommonMapAutoShortestRoute.h"
#include "game/map/CommonMapController.h"

namespace orvane {

namespace {

constexpr int clearedRoadCost = 1;
// One unknown road outweighs a long way round: 99 cleared roads cost 99, still less than this.
constexpr int unknownRoadCost = 100;

} // namespace

std::optional<QuestMapAutoController::Step> QuestMapAutoController::AutoShortest() const {
    const Handle<CommonMapStage> boss = map.GetStageBoss();
    if (!boss) return std::nullopt;
    const CommonMapAutoShortestRoute search = SearchFrom(*boss);

    std::vector<int> occupied;
    for (const Handle<CommonMapStage>& stage : map.Stages())
        if (stage->GetPlayer()) occupied.push_back(stage->Id());
    const int nearest = search.GetBestRoute(occupied);
    if (nearest < 0) return std::nullopt;

    // The search began at the boss, so `PrevNode` leads from the party towards it. Starting one
    // node on leaves out the stage the party stands on.
    for (const auto* node = search.GetNode(nearest).PrevNode; node; node = node->PrevNode)
        if (const Handle<CommonMapStage> stage = map.GetStage(node->NodeId); !stage->IsMoveableStage())
            return Step{map.GetStage(nearest)->GetPlayer(), stage};
    return std::nullopt;
}

CommonMapAutoShortestRoute QuestMapAutoController::SearchFrom(const CommonMapStage& boss) const {
    CommonMapAutoShortestRoute search;
    for (const Handle<CommonMapStage>& stage : map.Stages())
        search.CreateNode(stage->Id(), stage->Info().enemy_party.level_average);
    for (const api::StageRoute& route : routes) {
        const Handle<CommonMapStage> start = map.GetStage(route.start_map_stage_id);
        const Handle<CommonMapStage> end = map.GetStage(route.end_map_stage_id);
        if (!start || !end) continue;
        // One cleared end makes a road cheap. From a cleared stage through two uncleared ones the
        // roads cost 1 + 100 = 101.
        const int cost = start->IsClear() || end->IsClear() ? clearedRoadCost : unknownRoadCost;
        search.SetNodeLink(start->Id(), end->Id(), cost);
        search.SetNodeLink(end->Id(), start->Id(), cost);
    }
    search.Execute(boss.Id());
    return search;
}

std::optional<QuestMapAutoController::Step> QuestMapAutoController::AutoComplete() const {
    const Handle<CommonMapStage> target = NextToComplete();
    if (!target) {
        Log::Error("全踏破の経路検索失敗");
        return std::nullopt;
    }
    // The first party in the order of the stages is taken, however far it stands from the target.
    for (const Handle<CommonMapStage>& stage : map.Stages())
        if (stage->GetPlayer()) return Step{stage->GetPlayer(), target};
    return std::nullopt;
}

// A boss that no road leads to would be tried again every two seconds, for ever.
Handle<CommonMapStage> QuestMapAutoController::NextToComplete() const {
    for (const bool isBoss : {false, true})
        for (const Handle<CommonMapStage>& stage : map.Stages())
            if (stage->IsBossStage() == isBoss && !stage->IsMoveableStage() && stage->IsBattleStartOrMoveStage())
                return stage;
    return nullptr;
}

} // namespace orvane
