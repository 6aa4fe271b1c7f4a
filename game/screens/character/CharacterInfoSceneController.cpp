/*
 * Releases the input lock before uncovering the screen when the scene starts, and begins the
 * leaving routine only if the base class has accepted the transition.
 */
#include "game/screens/character/CharacterInfoSceneController.h"

#include "engine/scene/ElementType.h"
#include "game/ui/InputLock.h"

namespace orvane {

namespace {
const auto element = ElementType::Behaviour<CharacterInfoSceneController>("CharacterInfoSceneController");
} // namespace

bool CharacterInfoSceneController::ChangeScene(SceneFlow::Trigger trigger) {
    if (!SceneBaseController::ChangeScene(trigger)) return false;
    Start(Leave());
    return true;
}

void CharacterInfoSceneController::SceneStart() {
    InputLock::UnLock();
    Start(UncoverScreen());
}

} // namespace orvane
