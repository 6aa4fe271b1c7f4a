#pragma once

#include "engine/scene/Component.h"
#include "game/battle/hud/dialogs/BattleMenuDialog.h"

namespace orvane {

class BattleContainer;

// The two pages of a battle's pause menu, the buffs and the options, between which the player may go to and fro.
// Stopping the battle meanwhile is the caller's business.
class PauseMenu : public Component {
public:
    enum class Leaving { Offered, NotOffered };

    explicit PauseMenu(BattleContainer& battle) : battle(battle) {}

    // True when the player wants to leave the battle.
    Task<bool> Show(Leaving leaving);
    // Also while a page is still loading.
    bool IsOpen() const { return isOpen; }
    // As the close button of the page; does nothing while there is none to press.
    void Close();

private:
    Task<BattleMenuDialog::Choice> ShowBuffs(Leaving leaving);
    Task<BattleMenuDialog::Choice> ShowOptions(Leaving leaving);

    BattleContainer& battle;
    Handle<BattleMenuDialog> page;
    bool isOpen = false;
};

} // namespace orvane
