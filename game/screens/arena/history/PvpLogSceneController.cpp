#include "game/screens/arena/history/PvpLogSceneController.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/arena/history/PvpLogHistoryController.h"
#include "game/screens/arena/history/PvpRecordMapShareData.h"
#include "game/screens/arena/history/RecordWidgets.h"
#include "game/server/Send.h"
#include "game/server/requests/PvpRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

static const auto pvpLogSceneElement = ElementType::Behaviour<PvpLogSceneController>("PvpLogSceneController");

void PvpLogSceneController::Read(const Attributes& attributes) {
    canvas = attributes.Part("canvas");
}

// After a refusal both lists are empty.
Routine PvpLogSceneController::StartUp() {
    const InputHold hold;
    AppSound::PlayBgm(AppSound::bgm_mainbgm, "PvpLog");
    const auto answer = co_await Send(api::PvpGetHistoryRequest{},
                                      [](const auto&) { GlobalMemoryData::Player().SetDefenseRecordCount(0); });
    const auto history = answer ? std::move(*answer) : api::PvpGetHistoryRequest::ResponseParam();

    std::vector<std::string> archives{Archives::pvpLogMap, PathConstant::Common::UI::IconFrame::Path};
    for (const auto* records : {&history.pvp_offense_record_list, &history.pvp_defense_record_list})
        for (const api::PvpRecord& record : *records)
            archives.push_back(UserContainer::GetCharacterKeyIcon(record.character_id));
    assets = co_await AppAssetManager::Load(std::move(archives));

    Instantiate("UI_BG", *canvas);
    const Handle<PvpLogHistoryController> panel =
        Instantiate("BattleHistory", *canvas)
            .Add<PvpLogHistoryController>(history.pvp_offense_record_list, history.pvp_defense_record_list);
    panel->Opened.Connect(this, [this](const std::string& id, bool isOffense) { Start(OpenRecord(id, isOffense)); });
    co_await UncoverScreen();
    co_await PlayNamed(panel->GetNode(), "In");
}

Routine PvpLogSceneController::OpenRecord(std::string recordId, bool isOffense) {
    const InputHold hold;
    LayerController::ShowWaiting();
    const auto answer = co_await Send(api::PvpGetRecordDetailRequest{{recordId}});
    LayerController::HideWaiting();
    if (!answer) co_return;
    PvpRecordMapShareData::SetRecordMap(std::move(answer->pvp_record_detail), recordId, isOffense);
    ChangeScene(SceneFlow::Trigger::PvpLogMap);
}

} // namespace orvane
