/*
 * Carries a scene's state from start through loading to active, polling the world by scene name
 * rather than waiting for a callback. Leaving is separate: a trigger only marks the state as
 * finished, and whoever runs it reads the result afterwards.
 */
#include "game/framework/scene/SceneState.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace orvane {

MiniStateClass SceneState::Class(std::string sceneName) {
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
    // Lets `OnLoadFinished` run once per start, since the phase leaves `Loading` first.
    if (phase != StatePhase::Loading || !IsLoadFinished()) return;
    phase = StatePhase::Active;
    OnLoadFinished();
}

void SceneState::OnMessage(std::string_view message, Arguments arguments) {
    if (message == "OnError") OnError(arguments);
    if (message == "OnRecover") OnRecover(arguments);
}

void SceneState::LoadEngineScene() {
    // Reading the flag also clears it, so it spares one load and a later start loads as usual.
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

} // namespace orvane
