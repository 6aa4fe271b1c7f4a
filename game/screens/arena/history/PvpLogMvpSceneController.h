#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

// The screen that says who did the most in the opened record.
class PvpLogMvpSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override { Start(StartUp()); }
    Routine StartUp();

    Handle<Node> canvas;
    LoadedAssets assets;
};

} // namespace orvane
