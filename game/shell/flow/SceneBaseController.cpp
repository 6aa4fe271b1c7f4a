/*
 * Carries a scene from its start to its end. `OnStart` loads the illustration with updates
 * switched off, then `InitSceneBase` announces the scene and calls `SceneStart`; from there each
 * update drives the state machine. `ChangeScene` checks the trigger against the scene table,
 * closes the cover and only then reports the trigger to the scene switcher. The name of the scene
 * left last outlives its controller, so that the next one can choose its illustration by it.
 */
#include "game/shell/flow/SceneBaseController.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/tutorial/Tutorial.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/shell/flow/AppInitialize.h"
#include "game/shell/flow/HttpErrorManager.h"
#include "game/shell/flow/SceneIllustLoader.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

struct SceneLeftLast {
    std::string name;
};

} // namespace

void SceneBaseController::OnStart() {
    AppInitialize::Initialize();
    activeSceneName = World::Current().SceneName();
    Start(InitializeScene());
}

Routine SceneBaseController::InitializeScene() {
    // Keeps `OnUpdate` from driving the state machine before `SceneStart` has run.
    SetEnabled(false);
    co_await SceneIllustLoader::LoadIllust(activeSceneName, DestroySceneName());
    InitSceneBase();
}

void SceneBaseController::InitSceneBase() {
    SetEnabled(true);
    Service<SceneEvents>().Starting.Fire(*this);
    // Set before the call, so that `SceneDestroy` still cleans up after a start that broke off
    // halfway.
    sceneStarted = true;
    SceneStart();
    if (const Handle<Tutorial> tutorial = GlobalMemoryData::TutorialManager())
        tutorial->SceneStarted.Fire(activeSceneName);
}

void SceneBaseController::OnUpdate() {
    stateMachine.Update();
}

void SceneBaseController::OnDestroy() {
    stateMachine.Stop();
    // A controller that never started has no scene name to record and must not release the assets
    // of others.
    if (!HasStarted()) return;
    Service<SceneLeftLast>().name = activeSceneName;
    // False when the scene is left while its illustration still loads; its name is recorded and
    // its assets are released all the same.
    if (sceneStarted) SceneDestroy();
    AppAssetManager::ReleaseAssets();
}

bool SceneBaseController::ChangeScene(SceneFlow::Trigger trigger) {
    if (!SetNextSceneState(trigger)) return false;
    Start(Leave()); // First, so that an error in the other cannot keep the player here.
    OnLeave();
    return true;
}

void SceneBaseController::GoBackUnopened() {
    // It would explain this scene on the next one.
    if (const Handle<Tutorial> tutorial = GlobalMemoryData::TutorialManager()) tutorial->StopScript();
    ChangeScene(SceneFlow::Trigger::Back);
}

bool SceneBaseController::SetNextSceneState(SceneFlow::Trigger trigger) {
    // The first accepted trigger wins. A second press of the back button during the fade gives
    // false, and `OnLeave` is not run again.
    if (nextTrigger) return false;

    const std::optional<std::string_view> target = SceneFlow::Target(activeSceneName, trigger);
    if (!target || !World::Current().HasScene(*target)) {
        Log::Error("{} cannot follow the trigger {}: {}", activeSceneName, SceneFlow::NameOf(trigger),
                   target ? fmt::format("{} has no template", *target) : "it has no such transition");
        if (LayerController::IsCovered()) HttpErrorManager::ShowDeadEnd(); // There is no screen to stay on.
        return false;
    }
    // Remembered only after both checks, so a trigger that leads nowhere leaves the scene free to
    // accept another.
    nextTrigger = trigger;
    return true;
}

void SceneBaseController::OnClickHeaderBackButton() {
    Log::Debug("SceneBaseController::OnClickHeaderBackButton()");
    ChangeScene(SceneFlow::Trigger::Back);
}

void SceneBaseController::SceneFadeOutStart() {
    Service<SceneEvents>().FadingOut.Fire();
    LayerController::SceneFadeOut();
}

void SceneBaseController::SceneSwitchStart() {
    if (!nextTrigger) throw std::logic_error(activeSceneName + " switches without a trigger");
    SceneSwitcher::GetCurrentState()->SetResult(std::string(SceneFlow::NameOf(*nextTrigger)));
}

Routine SceneBaseController::Leave() {
    SceneFadeOutStart();
    // The switch waits for the closed cover, or the player would see the scenes change.
    co_await Until(LayerController::IsSceneFadeOutFinish);
    SceneSwitchStart();
}

void SceneBaseController::SetSceneStateParam(std::any parameter) {
    // The parameter lies in the switcher's current state and not in this controller.
    SceneSwitcher::GetCurrentState()->sceneParam = std::move(parameter);
}

const std::any& SceneBaseController::GetSceneStateParam() const {
    return SceneSwitcher::GetCurrentState()->sceneParam;
}

Markup SceneBaseController::GetHeaderSceneName() const {
    const std::optional<Labels> title = SceneFlow::Find(activeSceneName).title;
    return title ? Localization::GetText(*title) : Markup();
}

const std::string& SceneBaseController::DestroySceneName() {
    // Empty until a first started scene has been left.
    return Service<SceneLeftLast>().name;
}

Task<> UncoverScreen() {
    LayerController::SceneFadeIn();
    co_await Until(LayerController::IsSceneFadeInFinish);
}

} // namespace orvane
