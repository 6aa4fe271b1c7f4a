#include "game/screens/gacha/top/LotterySceneController.h"

#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "game/data/gacha/MasterGachaContainer.h"
#include "game/data/master/MasterContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/character/detail/CharacterDetail.h"
#include "game/screens/gacha/draw/GachaCalls.h"
#include "game/screens/gacha/top/LotteryBaseController.h"
#include "game/shell/flow/CommonSceneStates.h"

namespace orvane {

namespace {

const auto lotterySceneElement = ElementType::Behaviour<LotterySceneController>("LotterySceneController");

// Builds the screen, and holds its archives for as long as the scene lasts.
class LotteryResourceLoadState final : public SceneProcState {
public:
    void OnStart() override { Start(Load()); }

private:
    Routine Load() {
        std::vector<std::string> paths = MasterGachaContainer::ResourcePathList();
        paths.insert(paths.begin(), {Archives::lotteryDialogs, Archives::lottery});
        // Which figures stand on the banners, only the banners' templates know.
        for (const auto& character : MasterContainer::GetCharacterMaster()) paths.push_back(character->resource_path);
        assets = co_await CharacterDetail::LoadResources();
        assets.Add(co_await AppAssetManager::Load(std::move(paths)));

        const Part<Node> canvas(SceneController().GetNode(), "Canvas");
        Instantiate("UI_BG", *canvas).MoveToBack();
        Instantiate("LotteryBasePanel", *canvas).Add<LotteryBaseController>().Initialize(SceneController(), *canvas);
        Log::Debug("リソースを全て読み終わりました");
        AppSound::PlayBgm(AppSound::bgm_mainbgm, "Lottery");
        SetResult("Next");
    }

    LoadedAssets assets;
};

} // namespace

void LotterySceneController::SceneStart() {
    auto& machine = StateMachine();
    auto& start = machine.Add<CommonSceneEmptyState>();
    machine.Chain({&start, &machine.Add<CommonSceneSoundLoadState>(), &machine.Add<LotteryRequestState>(),
                   &machine.Add<LotteryResourceLoadState>(), &machine.Add<CommonSceneFadeInState>(),
                   &machine.Add<CommonSceneRunState>()});
    machine.SetDefaultState(start);
}

} // namespace orvane
