/*
 * Drives scene changes through one state machine, held by a component that a service keeps a
 * handle to. The static calls all reach it through `Machine`, so `Initialize` has to come before
 * them. A scene's state starts its load, becomes active once the world reports its name, and ends
 * when it is given a trigger.
 */
#include "game/framework/scene/SceneSwitcher.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace orvane {
namespace {

struct TheSwitcher {
    Handle<SceneSwitcher> instance;
};

} // namespace

MiniStateClass SceneState::Class(std::string sceneName) {
    // The lambda keeps its own copy of the name and makes a new state on each call, so nothing is
    // left over from an earlier visit.
    return {sceneName, [sceneName] { return Shared<MiniState>(MakeShared<SceneState>(sceneName)); }};
}

void SceneState::SetResult(std::string trigger) {
    finished = true;
    result = std::move(trigger);
}

void SceneState::OnStart() {
    Log::Debug("SceneState({}).OnStart", name);
    phase = StatePhase::Loading;
    LoadEngineScene();
}

void SceneState::OnUpdate() {
    // With the load skipped the names match already, so the first update makes the state active.
    if (phase != StatePhase::Loading || !IsLoadFinished()) return;
    phase = StatePhase::Active;
    OnLoadFinished();
}

void SceneState::OnMessage(std::string_view message, Arguments arguments) {
    if (message == "OnError") OnError(arguments);
    if (message == "OnRecover") OnRecover(arguments);
}

void SceneState::LoadEngineScene() {
    if (std::exchange(isSkipToLoad, false)) {
        Log::Debug("Not Load Scene {}", name);
        return;
    }
    Log::Debug("Load Scene {}", name);
    World::Current().LoadScene(name);
}

bool SceneState::IsLoadFinished() const {
    return World::Current().SceneName() == name;
}

void SceneState::OnLoadFinished() {
    Log::Debug("SceneState({}).OnLoadFinished", name);
}

void SceneSwitcher::Initialize(Node& system) {
    Service<TheSwitcher>().instance = system.Add<SceneSwitcher>();
}

void SceneSwitcher::Setup(MiniStateTransition table) {
    Machine().SetTransitionTable(std::move(table));
    const std::string shown = World::Current().SceneName();
    // Without an entry no state is set here, and `ChangeScene` can still enter one later.
    if (!Machine().TransitionTable().Has(shown)) return;

    Log::Debug("SceneSwitcher: current scene => {}", shown);
    const Shared<MiniState> state = Machine().TransitionTable().CreateState(shown);
    // Has to be set before the machine gets the state, because starting it reads the flag. A state
    // of another class throws `std::bad_cast` here.
    dynamic_cast<SceneState&>(*state).isSkipToLoad = true;
    Machine().SetDefaultState(state);
}

void SceneSwitcher::ChangeScene(const std::string& sceneName) {
    const MiniStateTransition& table = Machine().TransitionTable();
    if (!table.Has(sceneName))
        throw std::out_of_range(fmt::format("'{}' is not registerd on scene transition table.", sceneName));
    Log::Debug("SceneSwitcher: current scene => {}", sceneName);
    // The state is made before the machine is touched, so an unknown name or a missing class
    // throws while the current scene stays as it is.
    Machine().SetCurrentState(table.CreateState(sceneName));
}

Shared<SceneState> SceneSwitcher::GetCurrentState() {
    return Machine().GetCurrentState().As<SceneState>();
}

std::string SceneSwitcher::GetNextSceneNameFromTransition(std::string_view trigger) {
    return Machine().GetNextSceneNameFromTransition(trigger);
}

void SceneSwitcher::OnError() {
    // Arrives at the state's `OnMessage`, which passes it to its own `OnError`.
    Machine().SendMessage("OnError");
}

MiniStateMachine& SceneSwitcher::Machine() {
    return Service<TheSwitcher>().instance->machine;
}

} // namespace orvane
