#pragma once

#include "game/battle/scene/BattleStates.h"
#include "game/battle/show/ResultAnimation.h"

namespace orvane {

class UnitManager;

// Reports the battle to the server and shows the outcome that the server names. When a quest's last party has fallen it
// offers the continue, and reports "Continue" or "Retire" instead of "Next".
class QuestBattleResultState final : public BattleState {
public:
    void OnStart() override { Start(Conclude()); }

private:
    Routine Conclude();

    // The whole map is decided.
    Task<> ShowQuestClear();
    Task<> ShowGameOver();
    // The map goes on.
    Task<> ShowWin();
    Task<> ShowDefeat();
    Task<> ShowEscape();

    void Cheer(std::string_view cue);
    Task<> Fall();
    Until Settled(bool (UnitManager::*isStill)() const) const;
    ResultAnimation& PlayBanner(ResultAnimation::Banner banner) const;

    // True when a continue was bought, false when the player retires.
    Task<bool> OfferContinue();
    Task<bool> BuyContinue();
};

} // namespace orvane
