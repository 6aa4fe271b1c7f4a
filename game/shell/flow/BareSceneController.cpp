/*
 * A scene controller whose whole start is to open the loading cover.
 */
#include "game/shell/flow/BareSceneController.h"

#include "engine/scene/ElementType.h"

namespace orvane {

namespace {

const auto bareSceneElement = ElementType::Behaviour<BareSceneController>("BareSceneController");

}

void BareSceneController::SceneStart() {
    Start(UncoverScreen());
}

} // namespace orvane
