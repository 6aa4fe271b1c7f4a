#pragma once

#include "game/framework/scene/MiniState.h"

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

} // namespace orvane
