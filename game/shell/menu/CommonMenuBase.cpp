/*
 * Lets the buttons of a long-lived menu act on the current scene, and widens the states from which
 * a sliding panel closes.
 */
#include "game/shell/menu/CommonMenuBase.h"

#include "engine/base/Log.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/Button.h"

namespace orvane {

bool CommonMenuBase::Close() {
    if (State() != Proc::FadeIn) return SlidingPanel::Close();
    SlideOut();
    return true;
}

void CommonMenuBase::SetButtonEvent(Button& button, std::function<void()> action) {
    // A second listener would make one click run both actions.
    if (button.Clicked.HasListeners())
        Log::Warn("既に登録されたイベントです。");
    else
        button.Clicked.Connect(this, std::move(action));
}

void CommonMenuBase::SetSceneButton(Button& button, SceneFlow::Trigger trigger) {
    SetButtonEvent(button, [this, trigger] { OnClickSceneButton(trigger); });
}

bool CommonMenuBase::OnClickSceneButton(SceneFlow::Trigger trigger) {
    Log::Debug("{}", SceneFlow::NameOf(trigger));
    // The state changes only after the controller has agreed; without a controller the answer is
    // false.
    if (!sceneController || !sceneController->ChangeScene(trigger)) return false;
    SetState(Proc::FadeOut);
    return true;
}

} // namespace orvane
