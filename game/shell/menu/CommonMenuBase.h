#pragma once

#include "game/shell/flow/SceneFlow.h"
#include "game/ui/SlidingPanel.h"

#include <functional>

namespace orvane {

class Button;
class SceneBaseController;

// What the header and its three menus share. Each is made once and outlives the scenes, so its buttons act on whichever
// scene's controller it was given last. A new menu is closed and hidden.
class CommonMenuBase : public SlidingPanel {
public:
    // Also accepted while it still slides in: the menus open and close together, but not equally fast.
    bool Close() override;

    virtual void SetSceneController(Handle<SceneBaseController> scene) { sceneController = scene; }
    Handle<SceneBaseController> CurrentSceneController() const { return sceneController; }

protected:
    // A button keeps the first action that it is given.
    void SetButtonEvent(Button& button, std::function<void()> action);
    void SetSceneButton(Button& button, SceneFlow::Trigger trigger);

    // Asks the scene to leave. If it will, the menu stays as it is until the next scene resets it. False when the scene
    // stays.
    bool OnClickSceneButton(SceneFlow::Trigger trigger);

private:
    Handle<SceneBaseController> sceneController;
};

} // namespace orvane
