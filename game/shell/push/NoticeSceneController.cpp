/*
 * Uncovers the screen and unlocks input at the start, then waits for a scene change to lead away.
 */
#include "game/shell/push/NoticeSceneController.h"

#include "engine/scene/ElementType.h"
#include "game/ui/InputLock.h"

namespace orvane {

namespace {

const auto element = ElementType::Behaviour<NoticeSceneController>("NoticeSceneController");

}

void NoticeSceneController::SceneStart() {
    Start(Open());
}

Routine NoticeSceneController::Open() {
    co_await UncoverScreen();
    InputLock::UnLock();
}

bool NoticeSceneController::ChangeScene(SceneFlow::Trigger trigger) {
    if (!SceneBaseController::ChangeScene(trigger)) return false;
    // Open may still be uncovering the screen. Stopped here, it cannot unlock input while Leave
    // runs.
    StopRoutines();
    Start(Leave());
    return true;
}

} // namespace orvane
