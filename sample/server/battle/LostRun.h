#pragma once

#include "sample/server/Player.h"
#include "sample/server/Tables.h"

namespace orvane::sample {

// Ends the player's open run, of a quest or of an attack, if the tables have lost something without which it can't be
// finished: the quest itself, a stage's battle, an enemy, a character. It gives nothing, and what it cost comes back.
void EndLostRun(Player& player, const Tables& tables);

} // namespace orvane::sample
