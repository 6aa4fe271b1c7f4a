/*
 * Builds a map's stages and finds them again. Initialize must supply the template and AddVignette
 * the pictures before Create, which looks up its stage's picture at once. SetRouteLink comes
 * after, since it resolves both ends of a route among the stages already made. The lookups share
 * First, a linear search in the order of creation.
 */
#include "game/map/CommonMapStageController.h"

#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"

namespace orvane {

namespace {

const auto commonMapStageElement = ElementType::Behaviour<CommonMapStageController>("CommonMapStageController");

// The test may be a lambda or a pointer to a member function, since std::invoke takes both. Empty
// handles are skipped, so the test is run only on a stage that exists.
Handle<CommonMapStage> First(const CommonMapStage::Stages& stages, const auto& test) {
    for (const Handle<CommonMapStage>& stage : stages)
        if (stage && std::invoke(test, *stage)) return stage;
    return nullptr;
}

} // namespace

void CommonMapStageController::Create(Shared<api::Stage> record) {
    if (GetStage(record->stage_id)) return Log::Error("The map has two stages {}", record->stage_id);
    Node& node = stageOrigin->Instantiate(GetNode());
    node.SetName(fmt::format("Stage_{}", record->stage_id));
    auto& stage = node.Add<CommonMapStage>();
    // The record is given away here, so its id has to be read before this.
    stage.Initialize(std::move(record));
    SetStageVignette(stage);
    stages.emplace_back(stage);
}

void CommonMapStageController::SetRouteLink(std::span<const api::StageRoute> routes) {
    for (const api::StageRoute& route : routes) {
        const Handle<CommonMapStage> start = GetStage(route.start_map_stage_id);
        const Handle<CommonMapStage> end = GetStage(route.end_map_stage_id);
        if (!start || !end) {
            Log::Error("The route from {} to {} names an unknown stage", route.start_map_stage_id,
                       route.end_map_stage_id);
            continue;
        }
        // A route is entered at both ends, so the stages can be followed either way.
        start->SetNextStage(*end);
        end->SetPrevStage(*start);
    }
}

void CommonMapStageController::SetStageVignette(CommonMapStage& stage) const {
    const auto found = vignettes.find(stage.Info().vignette_id);
    // An id may be listed with a null picture; that counts as missing.
    if (found != vignettes.end() && found->second)
        stage.SetStageVignetteSprite(found->second);
    else
        Log::Warn("Vignette Not Fount At Stage : {} VignetteID {}", stage.Id(), stage.Info().vignette_id);
}

Handle<CommonMapStage> CommonMapStageController::GetStage(int stageId) const {
    return First(stages, [&](const CommonMapStage& stage) { return stage.Id() == stageId; });
}

Handle<CommonMapStage> CommonMapStageController::GetStageStart() const {
    return First(stages, &CommonMapStage::IsStartStage);
}

Handle<CommonMapStage> CommonMapStageController::GetStageBoss() const {
    return First(stages, &CommonMapStage::IsBossStage);
}

} // namespace orvane
