#pragma once

#include "game/server/records/PvpRecords.h"
#include "sample/server/Call.h"

namespace orvane::sample {

// What the arena's top screen tells in its popups. It is sent once: a client keeps what another of its screens has
// fetched.
struct ArenaNews {
    api::RankingResult periodResult; // No rank: nothing new.
    api::PvpNotify defences;
};

// What the caller has not heard yet.
ArenaNews TakeNews(Call& call);
// The client starts anew, and knows nothing of what was sent before.
void ForgetSentNews(Call& call);

} // namespace orvane::sample
