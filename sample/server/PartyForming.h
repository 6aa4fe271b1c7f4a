#pragma once

#include "sample/server/Player.h"

namespace orvane::sample {

// Saves one party of that `PARTY_TYPE`. The client sends only the party that it shows, so the other half of an exchange
// is done here: whoever has left the party takes the place that a newcomer had in another. The other parties then close
// their gaps, and one without main members is dissolved. The first party must keep a leader.
const api::UserPartyQuest& FormParty(Player& player, int type, int number, const api::PartyMember& members);

// Six characters, the three main members first. Those that are missing, or 0, leave their places empty.
api::PartyMember PartyWith(std::vector<std::int64_t> characterIds, std::int64_t guardianId);

// After characters or guardians have left the player: they are in no party any more, and the first has a leader again.
void CloseRanks(Player& player);

} // namespace orvane::sample
