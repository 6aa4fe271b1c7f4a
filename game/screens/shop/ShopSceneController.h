#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

// The screen on which Quartz is spent. The player's favourite character keeps the shop.
class ShopSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override { Start(StartUp()); }

    Routine StartUp();

    Handle<Node> canvas;
    LoadedAssets assets;
};

} // namespace orvane
