#include "game/screens/coop/result/MultiResultSceneController.h"

#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/coop/MultiShareData.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/coop/result/MultiBattleResultController.h"
#include "game/screens/quest/result/ResultRewards.h"
#include "game/ui/InputLock.h"

namespace orvane {

static const auto element = ElementType::Behaviour<MultiResultSceneController>("MultiResultSceneController");

void MultiResultSceneController::SceneStart() {
    InputLock::Lock();
    AppSound::PlayBgm(AppSound::bgm_questresult, "MultiResult");
    Start(Visit());
}

void MultiResultSceneController::SceneDestroy() {
    UserContainer::DeleteOtherUserWeapon();
}

bool MultiResultSceneController::ChangeScene(SceneFlow::Trigger trigger) {
    if (!SceneBaseController::ChangeScene(trigger)) return false;
    Start(Leave());
    return true;
}

Routine MultiResultSceneController::Visit() {
    if (const Shared<api::MultiResult> result = MultiShareData::Get().multiResult) {
        assets = co_await AppAssetManager::Load(
            {MultiBattleResultController::archive, resultArchive, PathConstant::Common::UI::IconFrame::Path});
        Node& canvas = *GetNode().Child("Canvas");
        Instantiate(PathConstant::Common::UI::AssetBG, canvas);
        const Handle<MultiBattleResultController> panel =
            Instantiate("MultiBattleResult", canvas).Add<MultiBattleResultController>(result);
        co_await UncoverScreen();
        InputLock::UnLock();
        co_await panel->Play();
    } else {
        Log::Warn("The co-op result screen has no result to show.");
    }
    InputLock::Lock(); // The next screen frees it.
    ChangeScene(SceneFlow::Trigger::MultiTop);
}

} // namespace orvane
