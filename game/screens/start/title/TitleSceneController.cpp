/*
 * Wires the states of the title into one machine and owns its screen object. The chain asks the
 * server, builds the screen, fades in and arrives at the run state, which branches to a notice,
 * the terms or, after the start tap, the login. The events that lead back to start pass through
 * the whole chain again, so the screen is rebuilt on the way.
 */
#include "game/screens/start/title/TitleSceneController.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/media/assets/PathConstant.h"
#include "game/screens/start/initload/InitLoadStates.h"
#include "game/screens/start/title/TitleStates.h"
#include "game/screens/start/title/TitleUIController.h"
#include "game/shell/flow/CommonSceneStates.h"

namespace orvane {

namespace {
const auto titleSceneElement = ElementType::Behaviour<TitleSceneController>("TitleSceneController");
} // namespace

void TitleSceneController::SceneStart() {
    SceneProcStateMachine& machine = StateMachine();
    auto& start = machine.Add<CommonSceneEmptyState>();
    // Added before run and inform, which both take a reference to it.
    auto& request = machine.Add<TitleRequestState>();
    auto& load = machine.Add<TitleResourceLoadState>();
    auto& fadeIn = machine.Add<CommonSceneFadeInState>();
    auto& run = machine.Add<TitleRunState>(request);
    auto& inform = machine.Add<TitleInformState>(request);
    auto& versionUp = machine.Add<TitleVersionUpState>();
    auto& terms = machine.Add<TitleTermsOfUseState>();
    auto& login = machine.Add<InitLoadLoginState>();
    auto& finish = machine.Add<TitleFinishState>();

    // The load stands before run because run enables the buttons of the screen that the load
    // creates.
    machine.Chain({&start, &request, &load, &fadeIn, &run});
    machine.Register(
        run, {{"Next", login}, {"Inform", inform}, {"Versionup", versionUp}, {"Terms", terms}, {"Back", start}});
    machine.Register(inform, {{"Back", start}});
    // "Back" enters the same state again, so the notice returns after each answer. The terms do
    // likewise until they are accepted.
    machine.Register(versionUp, {{"Back", versionUp}});
    machine.Register(terms, {{"Next", run}, {"Back", terms}});
    machine.Register(login, {{"Next", finish}, {"Inform", inform}, {"Refused", run}});
    machine.SetDefaultState(start);
}

void TitleSceneController::CreateTitleTopObject(LoadedAssets assets) {
    // Empty on the first pass. On a later one the former screen is still there, and without this
    // two would lie on the canvas.
    if (titleUiController) titleUiController->GetNode().Destroy();
    Node& screen = Instantiate(PathConstant::BuiltIn::Title::AssetTop, *GetNode().Child("Canvas"));
    titleUiController = screen.Add<TitleUIController>(*this, std::move(assets));
}

void TitleSceneController::OnTapStart(Button& button) {
    // A tap during another state is dropped and leaves the button as it was. An accepted one
    // switches the button off, so that a second tap cannot report "Next" again.
    if (!StateMachine().IsIn<TitleRunState>()) return;
    button.SetEnabled(false);
    StateMachine().Report("Next");
}

} // namespace orvane
