#pragma once

#include "game/battle/rules/units/UnitBase.h"

#include <span>

namespace orvane {

// A member of the player's party. What hurts or heals it goes to the party's HP.
class PlayerUnit : public UnitBase {
public:
    using UnitBase::UnitBase;

    // The support members lend it a tenth of their attack and a twentieth of their speed.
    void AddSupportStatus(std::span<PlayerUnit* const> supports);

    bool HpCal(int damage) override;
    void HpCure(int cure) override;
};

} // namespace orvane
