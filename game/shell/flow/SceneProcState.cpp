/*
 * Keeps the report that ends a state and derives the state's table key from its class name.
 */
#include "game/shell/flow/SceneProcState.h"

namespace orvane {

void SceneProcState::Initialize(SceneBaseController& sceneController) {
    controller = &sceneController;
    finished = false;
    result.clear();
}

void SceneProcState::SetResult(std::string event) {
    finished = true;
    result = std::move(event);
}

std::string SceneProcState::Name() const {
    const std::string type = Owner::Describe();
    // "orvane::ShopRunState" gives "ShopRunState". Without a colon `rfind` gives `npos`, and
    // adding 1 wraps to 0, so the whole text stays.
    return type.substr(type.rfind(':') + 1);
}

} // namespace orvane
