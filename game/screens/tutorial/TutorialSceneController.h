#pragma once

#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

namespace api {
struct Tutorial;
}

// Where a newcomer lands after the first load. It shows nothing: it rebuilds an interrupted quest and starts the
// initial script, which leads on from here.
class TutorialSceneController final : public SceneBaseController {
public:
    // The tutorial record of the last login; absent before the first.
    static Shared<const api::Tutorial> TutorialInfo();
    static void SetTutorialInfo(Shared<const api::Tutorial> record);

private:
    void SceneStart() override;
    Routine CheckTutorial();
};

} // namespace orvane
