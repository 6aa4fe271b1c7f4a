#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

namespace api {
struct QuestResult;
}

// The screen after a quest's last battle. It loads what the result needs, lets the main panel play it, and leads back
// to the quest list; during the first tutorial, or after a run that was resumed, it leads home.
class QuestResultSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override;

    Routine Visit();
    static std::vector<std::string> ArchivesFor(const Shared<api::QuestResult>& result);
    static SceneFlow::Trigger ChooseNextScene();

    Handle<Node> mainPanel;
    LoadedAssets assets;
};

} // namespace orvane
