#pragma once

#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

// A scene that the transition table knows, but to which nothing leads. It shows only the header.
class CharacterInfoSceneController : public SceneBaseController {
public:
    bool ChangeScene(SceneFlow::Trigger trigger) override;

private:
    void SceneStart() override;
};

} // namespace orvane
