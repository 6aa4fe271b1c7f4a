#pragma once

#include "sample/server/Call.h"

namespace orvane::sample {

// Gives the map the caller's side: those of these parties that have a leader, with full HP and not yet placed, and the
// records of their members and guardians. Without any such party it rejects the call.
api::MapPlayer& BringParties(Call& call, api::Map& map, const std::vector<api::UserPartyQuest>& parties);

// Lends that side another player's character.
void BringHelper(api::Map& map, const api::HelperUserCharacter& helper, const api::UserCharacter& character);

} // namespace orvane::sample
