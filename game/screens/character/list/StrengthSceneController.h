#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

// The screen on which characters, guardians and weapons are looked at and raised. A `StrengthType` as the scene
// parameter names the tab to start on.
class StrengthSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override { Start(StartUp()); }
    Routine StartUp();
    Task<bool> FetchWhatIsMissing();

    Handle<Node> canvas;
    LoadedAssets assets;
};

} // namespace orvane
