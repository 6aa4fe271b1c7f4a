#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

// The scene around the talk panel. The header's back button leads to the quests.
class EasyTalkSceneController : public SceneBaseController {
private:
    void SceneStart() override { Start(StartUp()); }
    Routine StartUp();

    LoadedAssets assets;
};

} // namespace orvane
