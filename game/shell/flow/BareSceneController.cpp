#include "game/shell/flow/BareSceneController.h"

#include "engine/scene/ElementType.h"
#include "game/ui/InputLock.h"

namespace orvane {

namespace {

const auto bareSceneElement = ElementType::Behaviour<BareSceneController>("BareSceneController");

}

void BareSceneController::SceneStart() {
    Start(Open());
}

Routine BareSceneController::Open() {
    co_await UncoverScreen();
    InputLock::UnLock();
}

void BareSceneController::OnLeave() {
    StopRoutines();
}

} // namespace orvane
