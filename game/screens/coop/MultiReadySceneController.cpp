#include "engine/scene/ElementType.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {
namespace {

// The scene between the co-op top and the battle. The scene table knows it, but nothing leads there, and it has nothing
// to do.
class MultiReadySceneController : public SceneBaseController {
    void SceneStart() override {}
};

const auto element = ElementType::Behaviour<MultiReadySceneController>("MultiReadySceneController");

} // namespace
} // namespace orvane
