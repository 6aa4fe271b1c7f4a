#pragma once

#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

// A screen that only shows its template until the header leads away. The scenes that have it stand in `SceneFlow`'s
// table, but nothing in the game leads to them.
class BareSceneController final : public SceneBaseController {
private:
    void SceneStart() override;
};

} // namespace orvane
