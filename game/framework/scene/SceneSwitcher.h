#pragma once

#include "engine/scene/Component.h"
#include "game/framework/scene/MiniStateMachine.h"

namespace orvane {

// The state of being in one scene. It loads the scene of its name, and finishes with the trigger by which the player
// leaves. A scene needs no class of its own:
//
//     table.Register("LogoScene", SceneState::Class("LogoScene"), {{"Title", SceneState::Class("TitleScene")}});
class SceneState : public MiniState {
public:
    enum class StatePhase { Start, Loading, Active };

    static MiniStateClass Class(std::string sceneName);

    explicit SceneState(std::string sceneName) : name(std::move(sceneName)) {}

    std::string Name() const override { return name; }
    StatePhase Phase() const { return phase; }
    bool IsFinished() const override { return finished; }
    std::string Result() const override { return result; }
    // The switcher follows the trigger at its next update.
    virtual void SetResult(std::string trigger);

    void OnStart() override;
    void OnUpdate() override;
    void OnMessage(std::string_view message, Arguments arguments) override;

    // The scene is on the screen already, so the next load is left out.
    bool isSkipToLoad = false;

protected:
    virtual void LoadEngineScene();
    virtual bool IsLoadFinished() const;
    virtual void OnLoadFinished();
    virtual void OnError(Arguments) {}
    virtual void OnRecover(Arguments) {}

private:
    std::string name;
    StatePhase phase = StatePhase::Start;
    bool finished = false;
    std::string result = "Next";
};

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

    SceneSwitcher() : Component(UpdatePhase::SceneSwitcher) {}

    // No caller yet.

    // The scene that the trigger leads to from the current one; empty when it leads nowhere.
    static std::string GetNextSceneNameFromTransition(std::string_view trigger);
    // Tells the current state of an error.
    static void OnError();

    void OnUpdate() override { machine.Update(); }

private:
    static MiniStateMachine& Machine();

    MiniStateMachine machine;
};

} // namespace orvane
