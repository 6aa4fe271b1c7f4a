#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

// The screen on which the player answers other players' calls for yells, and watches the week's box grow by it. Each
// visit fetches both anew; the header and the menu lead away.
class MultiYellTreasureBoxSceneController : public SceneBaseController {
private:
    void SceneStart() override;
    Routine Visit();

    LoadedAssets assets;
};

} // namespace orvane
