#pragma once

#include "game/battle/rules/BattleSetup.h"

namespace orvane::test {

// How the party's player fights.
enum class Hands {
    Idle,    // Touches nothing.
    Auto,    // Switches auto play on.
    Skilled, // Charges and taps, shields against the signs, and uses all that is ready.
};

// Fights a battle of the sample's tables by the real rules to its end, without a screen, and gives its seconds. The
// built-in archives must be open, for the figures' motions. It throws when a side has nobody.
float FightItOut(BattleContainer& battle, Hands hands, BattleSetup::Sources sources = {});

} // namespace orvane::test
