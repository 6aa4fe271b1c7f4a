#pragma once

#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

class MigrationTask;

// The issuing side of the data hand-over, as a scene. No menu leads here yet.
class MigrationSceneController final : public SceneBaseController {
public:
    bool ChangeScene(SceneFlow::Trigger trigger) override;

private:
    void SceneStart() override;

    Handle<MigrationTask> rootTask;
};

} // namespace orvane
