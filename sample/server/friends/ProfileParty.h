#pragma once

#include "sample/server/Possessions.h"

namespace orvane::sample {

// That player's quest party as a profile shows it. Party 0 is the first.
api::PlayerParty ProfilePartyOf(const Player& player, const Possessions& owned, const api::MasterPack& master,
                                int partyNo);

} // namespace orvane::sample
