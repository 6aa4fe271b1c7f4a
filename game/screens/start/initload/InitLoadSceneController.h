#pragma once

#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

// The first load, after every pass through the title: assets, the login if the title has not done it, the master data
// and the player's data. The cover stays closed all the while.
class InitLoadSceneController final : public SceneBaseController {
public:
    // A first load has come to its end in this run, so later ones skip the assets.
    static bool IsLoadComplete();
    static void SetLoadComplete(bool value);

private:
    void SceneStart() override;
};

} // namespace orvane
