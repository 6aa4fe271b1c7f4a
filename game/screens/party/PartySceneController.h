#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

class MainPartyBasePanelController;

// The screen on which the player forms the parties for quests and for PvP. Every edit is saved as it is made, so there
// is nothing to confirm on the way out.
class PartySceneController : public SceneBaseController {
public:
    // Closes the list of characters or guardians, if one is open, before it leaves.
    void OnClickHeaderBackButton() override;

    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override { Start(StartUp()); }

    Routine StartUp();
    Task<bool> FetchPossessions();

    Handle<Node> canvas;
    Handle<MainPartyBasePanelController> basePanel;
    LoadedAssets assets;
};

} // namespace orvane
