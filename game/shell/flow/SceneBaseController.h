#pragma once

#include "engine/base/Markup.h"
#include "engine/base/Signal.h"
#include "engine/scene/Component.h"
#include "game/shell/flow/SceneFlow.h"
#include "game/shell/flow/SceneProcStateMachine.h"

#include <any>
#include <optional>
#include <string>

namespace orvane {

// The one controller of a scene. It gives every screen the same start (the loading illustration, the header, then the
// screen's own `SceneStart`, all under the closed cover) and the same way out. A scene's template names its controller:
//
//     const auto element = ElementType::Behaviour<ShopSceneController>("ShopSceneController");
class SceneBaseController : public Component {
public:
    SceneBaseController() : Component(UpdatePhase::SceneController) {}

    // Leaves by the trigger: closes the cover, unless it is closed already, and switches. Answers whether it will. It
    // will not when it is leaving already, or when the trigger leads to no scene (logged).
    virtual bool ChangeScene(SceneFlow::Trigger trigger);
    virtual void OnClickHeaderBackButton();
    std::optional<SceneFlow::Trigger> NextSceneState() const { return nextTrigger; }

    // The same step by step, for a scene with more to do on its way out. The first answers as `ChangeScene` does.
    bool SetNextSceneState(SceneFlow::Trigger trigger);
    void SceneFadeOutStart();
    void SceneSwitchStart();

    // A value for the next scene. It passes on from scene to scene until one replaces it.
    void SetSceneStateParam(std::any parameter);
    const std::any& GetSceneStateParam() const;

    // The title that the header shows; empty for a scene without one.
    Markup GetHeaderSceneName() const;
    // While a scene starts: the name of the one just left.
    static const std::string& DestroySceneName();

    // Stepped once a frame from `SceneStart` on. A screen without states leaves it empty.
    SceneProcStateMachine& StateMachine() { return stateMachine; }

    void OnStart() final;
    void OnUpdate() override;
    void OnDestroy() final;

protected:
    virtual void SceneStart() = 0;
    // As `ChangeScene` begins to close the cover.
    virtual void OnLeave() {}
    // Only after `SceneStart` has run.
    virtual void SceneDestroy() {}
    // For a scene that cannot open, because the server has refused what it shows: back to the one before.
    void GoBackUnopened();

private:
    Routine InitializeScene();
    void InitSceneBase();
    Routine Leave();

    SceneProcStateMachine stateMachine{*this};
    std::string activeSceneName;
    std::optional<SceneFlow::Trigger> nextTrigger;
    bool sceneStarted = false;
};

// For what goes along with every scene, such as the header: `Service<SceneEvents>()`.
struct SceneEvents {
    Signal<SceneBaseController&> Starting; // Just before its `SceneStart`.
    Signal<> FadingOut;
};

// Opens the loading cover and ends when it is gone.
Task<> UncoverScreen();

} // namespace orvane
