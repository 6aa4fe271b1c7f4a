#pragma once

#include "game/battle/rules/BattleTypes.h"

namespace orvane {

// What an action comes to, in short.
struct ActionObserve {
    enum class ActionType { Normal, Special, ClockBreak, Support };

    // Adds what a further row of the same action does.
    void Merge(const ActionObserve& other) {
        isCritical |= other.isCritical;
        isBuff |= other.isBuff;
        isDebuff |= other.isDebuff;
        isDamage |= other.isDamage;
        isCure |= other.isCure;
    }

    ActionType actionType = ActionType::Normal;
    BattleElement element = BattleElement::None;
    BattleSide side = BattleSide::ALL; // The performer's.
    bool isCritical = false;
    bool isBuff = false;
    bool isDebuff = false;
    bool isDamage = false;
    bool isCure = false;
    bool isKilled = false;
};

} // namespace orvane
