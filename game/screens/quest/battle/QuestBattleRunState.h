#pragma once

#include "game/battle/scene/BattleStates.h"

namespace orvane {

// The fight, from the opening or a continue until the rules have a result. A pause stops the battle in place, with the
// pause menu or the auto switch open over it.
class QuestBattleRunState final : public BattleState {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    void OnPause();
    Routine PauseForMenu();
    void EndPause();
    void OnEnemiesFell();
    void OnEscapeStarted();
    void OnFinished() override;
    bool IsPausedByPlayer() const;

    Handle<Node> escapeSign;
};

} // namespace orvane
