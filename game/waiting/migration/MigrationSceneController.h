#pragma once

#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

class MigrationTask;

// The issuing side of the data hand-over, as a scene. No menu leads here yet.
class MigrationSceneController final : public SceneBaseController {
private:
    void SceneStart() override;
    void OnLeave() override;

    Handle<MigrationTask> rootTask;
};

} // namespace orvane
