#include "game/screens/arena/history/PvpLogMvpSceneController.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/arena/history/PvpMvpUIController.h"
#include "game/screens/arena/history/PvpRecordMapShareData.h"
#include "game/screens/arena/history/RecordWidgets.h"
#include "game/ui/InputLock.h"

namespace orvane {

static const auto pvpLogMvpSceneElement = ElementType::Behaviour<PvpLogMvpSceneController>("PvpLogMvpSceneController");

void PvpLogMvpSceneController::Read(const Attributes& attributes) {
    canvas = attributes.Part("canvas");
}

Routine PvpLogMvpSceneController::StartUp() {
    const InputHold hold;
    AppSound::PlayBgm(AppSound::bgm_mainbgm, "PvpLog");
    std::vector<std::string> archives = PvpRecordMapShareData::GetPvpResourceInfo();
    archives.insert(archives.end(),
                    {Archives::pvpLogMvp, Archives::pvpLogMap, PathConstant::Common::UI::IconFrame::Path});
    assets = co_await AppAssetManager::Load(std::move(archives));

    Instantiate("UI_BG", *canvas);
    const Handle<PvpMvpUIController> lists = Instantiate("PvpLogRanking", *canvas).Add<PvpMvpUIController>();
    co_await UncoverScreen();
    co_await PlayNamed(lists->GetNode(), "In");
}

} // namespace orvane
