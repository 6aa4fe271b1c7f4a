#pragma once

#include "game/map/CommonMapStage.h"

#include <map>
#include <span>

namespace orvane {

// The stages of a map: it makes them from one template, gives them their pictures, and links them along the routes.
// `<CommonMapStageController/>`
class CommonMapStageController : public Component {
public:
    void Initialize(std::shared_ptr<const Template> stage) { stageOrigin = std::move(stage); }
    // The first picture of an id counts.
    void AddVignette(int vignetteId, SpritePtr picture) { vignettes.try_emplace(vignetteId, std::move(picture)); }
    // A second stage of one id is logged and left out; so is a route to a stage that is not there.
    void Create(Shared<api::Stage> record);
    void SetRouteLink(std::span<const api::StageRoute> routes);
    // Without a picture for its `vignette_id`, which is logged, it keeps the one it has.
    void SetStageVignette(CommonMapStage& stage) const;
    // Forgets them; their nodes are the caller's to destroy.
    void ClearStageAll() { stages.clear(); }

    // In the order of their making.
    const CommonMapStage::Stages& Stages() const { return stages; }
    Handle<CommonMapStage> GetStage(int stageId) const;
    Handle<CommonMapStage> GetStageStart() const;
    Handle<CommonMapStage> GetStageBoss() const;

private:
    std::shared_ptr<const Template> stageOrigin;
    std::map<int, SpritePtr> vignettes;
    CommonMapStage::Stages stages;
};

} // namespace orvane
