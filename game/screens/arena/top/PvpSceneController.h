#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/screens/arena/top/ArenaStanding.h"
#include "game/screens/arena/top/PvpTopMode.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

class PvpMatchingList;
class PvpRankingList;

// The arena's top screen. It tells what has happened since the last visit, and then shows one of three views: the
// player's standing, the opponents, or the legends' ranking. An attack begins here.
class PvpSceneController : public SceneBaseController {
public:
    // From the opponents and the ranking it leads back to the standing.
    void OnClickHeaderBackButton() override;

    void Read(const Attributes& attributes) override;

private:
    using View = PvpTopMode::View;

    void SceneStart() override;

    Routine StartUp();
    Task<bool> FetchStanding();
    void MakePanels();
    Routine Enter(View wanted);
    void Show(View shown);
    Routine Attack(api::PvpMatching opponent);

    Handle<Node> canvas;
    LoadedAssets assets;
    Shared<ArenaStanding> standing = MakeShared<ArenaStanding>();
    Handle<PvpTopMode> mode;
    Handle<PvpMatchingList> matching;
    Handle<PvpRankingList> ranking;
    std::optional<View> view; // None until the player may act.
};

} // namespace orvane
