#include "game/screens/coop/yell/MultiYellTreasureBoxSceneController.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/coop/MultiYellTreasureBoxContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/coop/yell/MultiYellTreasureBoxController.h"
#include "game/screens/coop/yell/YellRequests.h"
#include "game/shell/flow/HttpErrorManager.h"

namespace orvane {

static const auto multiYellTreasureBoxSceneElement =
    ElementType::Behaviour<MultiYellTreasureBoxSceneController>("MultiYellTreasureBoxSceneController");

void MultiYellTreasureBoxSceneController::SceneStart() {
    AppSound::PlayBgm(AppSound::bgm_mainbgm, "MultiYell");
    Start(Visit());
}

Routine MultiYellTreasureBoxSceneController::Visit() {
    if (!co_await FetchSupportRequests()) co_return HttpErrorManager::BackToTitleScene();
    MultiYellTreasureBoxContainer::OrderByDescending();
    if (!co_await FetchYellTreasure()) co_return HttpErrorManager::BackToTitleScene();
    assets = co_await AppAssetManager::Load({Archives::multiTop});

    Node& canvas = *GetNode().Child("Canvas");
    Instantiate(PathConstant::Common::UI::AssetBG, canvas);
    const Handle<MultiYellTreasureBoxController> screen =
        Instantiate("MultiYellTreasureBox", canvas).Add<MultiYellTreasureBoxController>();

    co_await UncoverScreen();
    screen->ShowNews();
}

} // namespace orvane
