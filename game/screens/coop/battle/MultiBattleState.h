#pragma once

#include "game/battle/scene/BattleStates.h"
#include "game/screens/coop/battle/MultiBattleSceneController.h"
#include "game/screens/coop/battle/MultiReceiver.h"

namespace orvane {

// A step of the co-op battle's scene, with the short ways to its room.
class MultiBattleState : public BattleState {
protected:
    MultiBattleSceneController& Coop() const { return SceneController<MultiBattleSceneController>(); }
    MultiReceiver& Receiver() const { return Coop().Receiver(); }
    RoomFighter& Fighter() const { return Receiver().Fighter(); }
};

} // namespace orvane
