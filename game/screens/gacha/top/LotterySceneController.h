#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

// The gacha top, on which the player chooses an offer and starts a draw. The screen itself is a
// `LotteryBaseController`.
class LotterySceneController : public SceneBaseController {
private:
    void SceneStart() override { Start(StartUp()); }
    Routine StartUp();
    Task<> LoadArchives();

    LoadedAssets assets;
};

} // namespace orvane
