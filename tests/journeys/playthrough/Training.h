#pragma once

#include "game/battle/rules/BattleTypes.h"

#include <optional>

namespace orvane::test {

// From home and back: makes the first party as strong as what the player owns allows. The game proposes the members;
// each of the three who fight gets a share of the phials, the best free weapon, and whatever else can be paid for.
// Members who are strong against `foe` go first.
void TrainTheParty(std::optional<BattleElement> foe = {});

} // namespace orvane::test
