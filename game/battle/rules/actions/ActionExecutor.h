#pragma once

#include "game/battle/rules/BattleView.h"

namespace orvane {

class BattleContainer;
struct ActionData;

// Lets one strike of an action take effect, and announces it.
class ActionExecutor {
public:
    // What it does is counted for the attacker; without one, as in a Clock Break, for the party.
    ActionExecutor(BattleContainer& battle, UnitBase* attacker);

    // Nothing happens when the target has left the field.
    void ExecuteAction(ActionData& action);

private:
    void Hurt(UnitBase& target, const ActionData& action, int damage);
    void CheckOverkill(const UnitBase& target, int damage);
    void Announce(BattleHit::Kind kind, const UnitBase& target, const ActionData& action, int value = 0);

    BattleContainer& battle;
    const UnitBase* attacker;
    BattleObservation& observation;
};

} // namespace orvane
