#include "engine/scene/ElementType.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

namespace {

// A scene of the transition table to which no trigger leads. It only opens the cover.
class GuardianInfoSceneController : public SceneBaseController {
    void SceneStart() override { Start(UncoverScreen()); }
};

const auto element = ElementType::Behaviour<GuardianInfoSceneController>("GuardianInfoSceneController");

} // namespace

} // namespace orvane
