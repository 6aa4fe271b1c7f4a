#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/coop/MultiShareData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/coop/result/MultiBattleResultController.h"
#include "game/server/Send.h"
#include "game/server/requests/PlayerRequests.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {
namespace {

// A new rank has more stamina, of which the result says nothing. No more of the record is taken than that: the rank and
// the money count up on this screen.
void FetchStaminaOfNewRank(const Shared<api::LevelUpUser>& user) {
    if (!user || user->level <= user->old_level) return;
    const api::MypageGetRequest request{{.get_flags = CommonConstant::GET_MYPAGE_RESPONSE::STAMINA}};
    const auto store = [](const api::MypageGetRequest::ResponseParam& answer) {
        GlobalMemoryData::Player().SetStamina(answer.header_ui.stamina);
    };
    Send(request, store, {.isQuiet = true});
}

// The screen after a co-op battle. It shows the result that `MultiShareData` holds, and leads back to the co-op top.
class MultiResultSceneController : public SceneBaseController {
private:
    void SceneStart() override;
    void SceneDestroy() override;
    Routine Visit();

    LoadedAssets assets;
};

const auto multiResultSceneElement = ElementType::Behaviour<MultiResultSceneController>("MultiResultSceneController");

} // namespace

void MultiResultSceneController::SceneStart() {
    AppSound::PlayBgm(AppSound::bgm_questresult, "MultiResult");
    Start(Visit());
}

void MultiResultSceneController::SceneDestroy() {
    UserContainer::DeleteOtherUserWeapon();
}

Routine MultiResultSceneController::Visit() {
    if (const Shared<api::MultiResult> result = MultiShareData::Get().multiResult) {
        FetchStaminaOfNewRank(result->levelup_user);
        assets = co_await AppAssetManager::Load(
            {Archives::multiTop, Archives::questResult, PathConstant::Common::UI::IconFrame::Path});
        Node& canvas = *GetNode().Child("Canvas");
        Instantiate(PathConstant::Common::UI::AssetBG, canvas);
        const Handle<MultiBattleResultController> panel =
            Instantiate("MultiBattleResult", canvas).Add<MultiBattleResultController>(result);
        co_await UncoverScreen();
        co_await panel->Play();
    } else {
        Log::Warn("The co-op result screen has no result to show.");
    }
    ChangeScene(SceneFlow::Trigger::MultiTop);
}

} // namespace orvane
