#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

// The frame of the missions, the present box and the item box: one screen on the common backdrop.
class RewardSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

protected:
    // Starts the music, loads that archive and the icon frames, and gives an instance of the template.
    Task<Handle<Node>> BuildScreen(std::string archive, std::string templateName);

private:
    Handle<Node> canvas;
    LoadedAssets assets;
};

} // namespace orvane
