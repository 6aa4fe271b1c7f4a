#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

// The screen of the player's own profile. It fetches the profile once and hands it to the panel, whose editors save
// each change as it is made.
class PlayerInfoSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override { Start(StartUp()); }

    Routine StartUp();

    Handle<Node> canvas;
    LoadedAssets assets;
};

} // namespace orvane
