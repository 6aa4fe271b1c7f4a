#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

// What a draw has given. It first asks for the offers anew, so that drawing again goes by the steps, flags and means as
// they stand after the draw. The screen itself is a `LotteryResultMainController`.
class LotteryResultSceneController : public SceneBaseController {
private:
    void SceneStart() override { Start(StartUp()); }
    Routine StartUp();

    LoadedAssets assets;
};

} // namespace orvane
