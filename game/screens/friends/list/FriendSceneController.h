#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/screens/friends/list/FriendTabType.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

class FriendUIController;

// The screen of those whom the player follows, of the player's followers, and of the search for a player by id.
class FriendSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override { Start(StartUp()); }

    Routine StartUp();
    Routine ChangeTab(FriendTabType tab);

    Handle<Node> uiPanel;
    Handle<FriendUIController> ui;
    LoadedAssets assets;
};

} // namespace orvane
