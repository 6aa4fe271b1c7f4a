/*
 * Runs the first load as a chain of states: an empty start, resources, login, data, and a last
 * state that picks the next scene. The order of the list is the order of the load. The completion
 * flag is kept in a service and not in the scene, so it outlasts one visit and lets later ones
 * pass over the resources.
 */
#include "game/screens/start/initload/InitLoadSceneController.h"

#include "engine/base/Services.h"
#include "engine/scene/ElementType.h"
#include "game/screens/start/initload/InitLoadStates.h"
#include "game/screens/tutorial/TutorialSceneController.h"
#include "game/server/records/AccountRecords.h"
#include "game/shell/flow/CommonSceneStates.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

const auto initLoadSceneElement = ElementType::Behaviour<InitLoadSceneController>("InitLoadSceneController");

struct FirstLoad {
    bool complete = false;
};

// Chooses the next scene.
class InitLoadFadeOutState final : public SceneProcState {
public:
    void OnStart() override {
        // Reached only after the states before it, so a load that broke off earlier does not set
        // the flag.
        InitLoadSceneController::SetLoadComplete(true);
        const Shared<const api::Tutorial> tutorial = TutorialSceneController::TutorialInfo();
        // Needs a tutorial whose end_flag is not set; with null, or with the flag set, the login
        // bonus comes next.
        const bool isNewcomer = tutorial && !tutorial->end_flag;
        SceneController().ChangeScene(isNewcomer ? SceneFlow::Trigger::Tutorial : SceneFlow::Trigger::LoginBonus);
    }
};

} // namespace

bool InitLoadSceneController::IsLoadComplete() {
    return Service<FirstLoad>().complete;
}

void InitLoadSceneController::SetLoadComplete(bool value) {
    Service<FirstLoad>().complete = value;
}

void InitLoadSceneController::SceneStart() {
    if (!LayerController::IsCovered()) LayerController::SceneFadeOut(true); // After a direct jump.

    SceneProcStateMachine& machine = StateMachine();
    auto& start = machine.Add<CommonSceneEmptyState>();
    machine.Chain({
        &start,
        &machine.Add<InitLoadResourceState>(),
        &machine.Add<InitLoadLoginState>(),
        &machine.Add<InitLoadDataState>(),
        &machine.Add<InitLoadFadeOutState>(),
    });
    machine.SetDefaultState(start);
}

} // namespace orvane
