#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/server/records/ProgressRecords.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

class NovelViewerController;

// The reader. It opens the passage that the list has chosen where the player left it, and tells the server of a first
// reading, which is rewarded. Only its menu's back button keeps the place.
class NovelSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override;
    void OnLeave() override;
    Routine Visit(api::UserNovel passage);
    void OpenBook(const api::UserNovel& passage);
    Routine ShowGuide(Handle<Node> guide);
    void SaveAndLeave(int novelId);

    Handle<Node> canvas;
    Handle<NovelViewerController> viewer;
    Handle<Node> menu;
    LoadedAssets assets;
};

} // namespace orvane
