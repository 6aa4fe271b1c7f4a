#pragma once

#include "game/screens/rewards/items/UserItemConsumeScrollData.h"
#include "game/screens/rewards/lists/RewardSceneController.h"

namespace orvane {

class UserItemUIController;

// The item box, where the player sees their items, goods and materials, and uses stamina items. It works on its own
// copy of the holdings, which it asks for anew after each use.
class ItemSceneController : public RewardSceneController {
private:
    void SceneStart() override { Start(StartUp()); }
    Routine StartUp();
    Task<bool> LoadHoldings();
    Routine Use(UserItemConsumeScrollData item);

    Handle<UserItemUIController> screen;
};

} // namespace orvane
