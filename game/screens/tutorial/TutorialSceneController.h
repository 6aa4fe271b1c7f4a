#pragma once

#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

namespace api {
struct Tutorial;
}

// Where a newcomer lands after the first load. With no script to play it leads straight on to the login bonus.
class TutorialSceneController final : public SceneBaseController {
public:
    // The tutorial record of the last login; absent before the first.
    static Shared<const api::Tutorial> TutorialInfo();
    static void SetTutorialInfo(Shared<const api::Tutorial> record);

private:
    void SceneStart() override;
};

} // namespace orvane
