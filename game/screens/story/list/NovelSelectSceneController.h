#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/server/records/ProgressRecords.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

class PassagePanelController;

// The list of stories. An open passage leads to the reader; a locked one is offered for quartz.
class NovelSelectSceneController : public SceneBaseController {
public:
    void OnClickHeaderBackButton() override;

    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override { Start(StartUp()); }
    Routine StartUp();
    Routine Choose(api::UserNovel passage);
    Task<bool> Buy(api::UserNovel passage);

    Handle<Node> canvas;
    Handle<PassagePanelController> panel;
    LoadedAssets assets;
};

} // namespace orvane
