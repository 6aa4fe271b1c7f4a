#pragma once

#include "game/screens/rewards/lists/RewardSceneController.h"

namespace orvane {

class PresentBoxController;

// The present box, where the player takes what the server holds for them. The server decides what is handed over;
// what is not stays in the list, and a dialog says why.
class PresentBoxSceneController : public RewardSceneController {
private:
    void SceneStart() override { Start(StartUp()); }
    Routine StartUp();
    Routine Receive(std::int64_t userPresentId); // 0: all.
    Task<> TellResult(int count, int errorCode);

    Handle<PresentBoxController> box;
};

} // namespace orvane
