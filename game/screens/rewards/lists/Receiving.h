#pragma once

// What missions and presents have in common once the server has answered a receive.

#include "engine/base/Routine.h"
#include "game/shell/flow/SceneFlow.h"
#include "game/ui/dialog/CommonDialogManager.h"

#include <optional>

namespace orvane {

namespace api {
struct Quartz;
}
class SceneBaseController;

// Into the player's record.
void StoreMoney(int coin, const api::Quartz& quartz);
// The same for the numbers of presents and of achieved missions. What is not given stays.
struct WaitingRewards {
    std::optional<int> presents;
    std::optional<int> missions;
};
void StoreBadges(const WaitingRewards& waiting);

// Some rewards stayed behind because the player holds as many as there may be.
Task<> TellOfPossessionLimit();
// A weapon stayed behind: offers the sale of weapons, on the yes or the no button, and the shop. Gives the way that the
// player has chosen, if any, for `LeaveToMakeRoom`.
Task<std::optional<SceneFlow::Trigger>> OfferRoomForWeapons(DialogAnswer saleButton);
void LeaveToMakeRoom(SceneBaseController& scene, SceneFlow::Trigger way);

} // namespace orvane
