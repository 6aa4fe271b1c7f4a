#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

// The screen after an attack, won or lost. It loads what the result needs, lets the main panel play it, and leads back
// to the arena; after an attack that was resumed, it leads home.
class PvpResultSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override;
    Routine Visit();

    Handle<Node> mainPanel;
    LoadedAssets assets;
};

} // namespace orvane
