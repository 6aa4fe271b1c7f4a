#pragma once

#include "game/battle/rules/units/UnitBase.h"
#include "game/server/room/RoomCalls.h"

namespace orvane {

// Another member's support character, for `UnitManager::AddOtherPlayerSupport`. No client lends one so far.
class MultiSupportUnit : public UnitBase {
public:
    using UnitBase::UnitBase;

    // It has these three values of its own, and the plainest of all others.
    void SetMultiSupportData(const MultiSupportData& data) {
        using enum BattleElement;
        status.parameter = {.attack = data.attack, .defence = data.defence, .speed = data.speed, .cureRate = 0};
        for (const BattleElement element : {Fire, Water, Wind, Light, Dark})
            status.parameter.elementAttackRate[element] = status.parameter.elementAlleviateRate[element] = 1;
    }
};

} // namespace orvane
