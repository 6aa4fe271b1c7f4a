#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

// The screen after a co-op battle. It shows the result that `MultiShareData` holds, and leads back to the co-op top.
class MultiResultSceneController : public SceneBaseController {
private:
    void SceneStart() override;
    void SceneDestroy() override;
    Routine Visit();

    LoadedAssets assets;
};

} // namespace orvane
