#pragma once

// The entries of one side of a record, the best first, with their ranks. Equal scores share a rank, and the next one is
// passed over: 900, 900 and 500 are 1, 1 and 3.

#include "game/server/records/PvpRecords.h"

namespace orvane {

// Of equals, the lower id stands first. One who has not scored has no rank and is left out.
std::vector<api::MvpCharacter> RankCharacters(std::vector<api::MvpCharacter> entries);

// All stay. Only when no party has scored is their rank 0.
std::vector<api::MvpParty> RankParties(std::vector<api::MvpParty> entries);

} // namespace orvane
