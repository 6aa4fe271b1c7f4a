#pragma once

#include "game/battle/scene/BattleSceneController.h"

namespace orvane {

// The battle for one stage of a quest's or an opponent's map. The map has asked the server and left the stage in
// `MapShareData`; the outcome goes back there.
class QuestBattleSceneController final : public BattleSceneController {
public:
    // Leads back to the map as it was, when there is no battle to fight or no outcome to show.
    void CallOff();

private:
    void SceneStart() override;
    void RegisterStates();
};

} // namespace orvane
