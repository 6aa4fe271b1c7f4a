#include "game/shell/flow/CommonSceneStates.h"

#include "engine/base/Log.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

void CommonSceneEmptyState::OnStart() {
    SetResult("Next");
}

void CommonSceneSoundLoadState::OnStart() {
    Start(Load());
}

Routine CommonSceneSoundLoadState::Load() {
    co_await NextFrame();
    SetResult("Next");
}

void CommonSceneFadeInState::OnStart() {
    Start(FadeIn());
}

Routine CommonSceneFadeInState::FadeIn() {
    co_await UncoverScreen();
    SetResult("Next");
}

void CommonSceneRunState::Initialize(SceneBaseController& controller) {
    SceneProcState::Initialize(controller);
    InputLock::UnLock();
}

void CommonSceneFadeOutState::OnStart() {
    Start(FadeOut());
}

Routine CommonSceneFadeOutState::FadeOut() {
    // Not the screen's override, which would end this state as if it were the run state.
    if (trigger && !SceneController().SceneBaseController::ChangeScene(*trigger)) {
        Log::Error("{} can never go on: the scene cannot leave by {}", Name(), SceneFlow::NameOf(*trigger));
        co_return;
    }
    SceneController().SceneFadeOutStart();
    co_await Until(LayerController::IsSceneFadeOutFinish);
    SetResult("Next");
}

void CommonSceneFinishState::OnStart() {
    SceneController().SceneSwitchStart();
}

} // namespace orvane
