#include "game/screens/gacha/result/LotteryResultSceneController.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/screens/character/detail/CharacterDetail.h"
#include "game/screens/gacha/draw/GachaCalls.h"
#include "game/screens/gacha/result/LotteryResultMainController.h"
#include "game/shell/flow/CommonSceneStates.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

const auto lotteryResultSceneElement =
    ElementType::Behaviour<LotteryResultSceneController>("LotteryResultSceneController");

// Holds the screen's archives for as long as the scene lasts.
class LotteryResultResourceLoadState final : public SceneProcState {
public:
    void OnStart() override { Start(Load()); }

private:
    Routine Load() {
        assets = co_await AppAssetManager::Load({Archives::lotteryDialogs, Archives::lotteryResult});
        assets.Add(co_await CharacterDetail::LoadResources());
        SetResult("Next");
    }

    LoadedAssets assets;
};

// Takes the cover away at once, in the frame in which the screen is built.
class LotteryResultFadeInState final : public SceneProcState {
public:
    void OnStart() override {
        LayerController::SceneFadeIn(/*finished=*/true);
        Check();
    }
    void OnUpdate() override { Check(); }

private:
    void Check() {
        if (LayerController::IsSceneFadeInFinish()) SetResult("Next");
    }
};

class LotteryResultRunState final : public CommonSceneRunState {
public:
    void OnStart() override {
        const Node& root = SceneController().GetNode();
        const Part<Node> canvas(root, "MainCanvas");
        Instantiate("LotteryResultBg", *Part<Node>(root, "BGCanvas"));
        Node& panel = Instantiate("LotteryResultMainPanel", *canvas);
        panel.Add<LotteryResultMainController>().Initialize(SceneController(), *canvas);
    }
};

} // namespace

void LotteryResultSceneController::SceneStart() {
    auto& machine = StateMachine();
    auto& start = machine.Add<CommonSceneEmptyState>();
    machine.Chain({&start, &machine.Add<CommonSceneSoundLoadState>(), &machine.Add<LotteryRequestState>(),
                   &machine.Add<LotteryResultResourceLoadState>(), &machine.Add<LotteryResultFadeInState>(),
                   &machine.Add<LotteryResultRunState>()});
    machine.SetDefaultState(start);
}

} // namespace orvane
