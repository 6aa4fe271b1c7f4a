#pragma once

#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

// A screen that only shows its template until the header leads away. No trigger leads to it: notices are web pages.
class NoticeSceneController final : public SceneBaseController {
public:
    bool ChangeScene(SceneFlow::Trigger trigger) override;

private:
    void SceneStart() override;
    Routine Open();
};

} // namespace orvane
