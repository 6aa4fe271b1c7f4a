#pragma once

#include "engine/scene/Component.h"
#include "game/framework/scene/MiniStateMachine.h"
#include "game/framework/scene/SceneState.h"

namespace orvane {

// Takes the game from scene to scene, along a table whose states are `SceneState`s and whose events are triggers.
class SceneSwitcher : public Component {
public:
    static void Initialize(Node& system);

    // Installs the table. The scene on the screen becomes the current one, if the table knows it, without a new load.
    static void Setup(MiniStateTransition table);
    // Jumps to a scene at once, whatever the transitions say. Throws when the table does not know it.
    static void ChangeScene(const std::string& sceneName);
    static bool Knows(const std::string& sceneName) { return Machine().TransitionTable().Has(sceneName); }

    // Absent before the first scene.
    static Shared<SceneState> GetCurrentState();
    // The scene that the trigger leads to from the current one; empty when it leads nowhere.
    static std::string GetNextSceneNameFromTransition(std::string_view trigger);
    // Tells the current state of an error.
    static void OnError();

    SceneSwitcher() : Component(UpdatePhase::SceneSwitcher) {}

    void OnUpdate() override { machine.Update(); }

private:
    static MiniStateMachine& Machine();

    MiniStateMachine machine;
};

} // namespace orvane
