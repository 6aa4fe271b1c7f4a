#include "game/framework/scene/SceneSwitcher.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace orvane {
namespace {

struct TheSwitcher {
    Handle<SceneSwitcher> instance;
};

} // namespace

void SceneSwitcher::Initialize(Node& system) {
    Service<TheSwitcher>().instance = system.Add<SceneSwitcher>();
}

void SceneSwitcher::Setup(MiniStateTransition table) {
    Machine().SetTransitionTable(std::move(table));
    const std::string shown = World::Current().SceneName();
    if (!Machine().TransitionTable().Has(shown)) return;

    Log::Debug("SceneSwitcher: current scene => {}", shown);
    const Shared<MiniState> state = Machine().TransitionTable().CreateState(shown);
    dynamic_cast<SceneState&>(*state).isSkipToLoad = true;
    Machine().SetDefaultState(state);
}

void SceneSwitcher::ChangeScene(const std::string& sceneName) {
    const MiniStateTransition& table = Machine().TransitionTable();
    if (!table.Has(sceneName))
        throw std::out_of_range(fmt::format("'{}' is not registerd on scene transition table.", sceneName));
    Log::Debug("SceneSwitcher: current scene => {}", sceneName);
    Machine().SetCurrentState(table.CreateState(sceneName));
}

Shared<SceneState> SceneSwitcher::GetCurrentState() {
    return Machine().GetCurrentState().As<SceneState>();
}

std::string SceneSwitcher::GetNextSceneNameFromTransition(std::string_view trigger) {
    return Machine().GetNextSceneNameFromTransition(trigger);
}

void SceneSwitcher::OnError() {
    Machine().SendMessage("OnError");
}

MiniStateMachine& SceneSwitcher::Machine() {
    return Service<TheSwitcher>().instance->machine;
}

} // namespace orvane
