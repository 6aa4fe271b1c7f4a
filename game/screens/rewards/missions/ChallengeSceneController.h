#pragma once

#include "game/screens/rewards/lists/RewardSceneController.h"
#include "game/server/requests/RewardRequests.h"

namespace orvane {

class ChallengeUIController;

// The missions, which players know as challenges: how far each has come, and the rewards of those that are achieved.
// Every visit begins on the normal ones.
class ChallengeSceneController : public RewardSceneController {
public:
    void OnClickHeaderBackButton() override;

private:
    void SceneStart() override { Start(StartUp()); }
    Routine StartUp();
    Routine Receive(api::ChallengeReceiveRewardRequest::RequestParam wanted);

    Handle<ChallengeUIController> screen;
};

} // namespace orvane
