/*
 * Runs the game's initial load and then opens a chosen scene. `Initialize` checks and stores the
 * scene's name, and must succeed before `Load` builds the chain of states: resources, login, data,
 * and last the one that opens the scene.
 */
#include "game/screens/debug/InitLoadEditor.h"

#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/World.h"
#include "game/data/app/AppInfo.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/screens/start/initload/InitLoadSceneController.h"
#include "game/screens/start/initload/InitLoadStates.h"
#include "game/server/Send.h"
#include "game/server/requests/AccountRequests.h"

namespace orvane {

namespace {

const auto initLoadEditorElement = ElementType::Behaviour<InitLoadEditor>("InitLoadEditor");

// Carries the name from `Initialize` to the last state, which is created without arguments.
struct Destination {
    std::string scene;
};

class OpenSceneState final : public SceneProcState {
public:
    void OnStart() override {
        InitLoadSceneController::SetLoadComplete(true);
        const std::string& scene = Service<Destination>().scene;
        // Scenes that the switcher knows go through it; the rest are loaded directly by the world.
        if (SceneSwitcher::Knows(scene))
            SceneSwitcher::ChangeScene(scene);
        else
            World::Current().LoadScene(scene);
    }
};

} // namespace

bool InitLoadEditor::Initialize(std::string sceneToOpen) {
    // A refused name leaves the stored destination as it was.
    if (sceneToOpen == scene || !World::Current().HasScene(sceneToOpen)) {
        Log::Error("There is no scene \"{}\" to open", sceneToOpen);
        return false;
    }
    Service<Destination>().scene = std::move(sceneToOpen);
    return true;
}

Routine InitLoadEditor::Load() {
    // What the title would have learnt. The load can do without.
    co_await Send(api::TitleGetRequest{{.platform_type = AppInfo::PlatformType()}}, AppInfo::SetFromTitle);

    SceneProcStateMachine& machine = StateMachine();
    // Kept by reference because it is both the first link of the chain and the state that the
    // machine starts from.
    auto& resources = machine.Add<InitLoadResourceState>();
    machine.Chain({&resources, &machine.Add<InitLoadLoginState>(), &machine.Add<InitLoadDataState>(),
                   &machine.Add<OpenSceneState>()});
    machine.SetDefaultState(resources);
}

} // namespace orvane
