#pragma once

#include "game/server/records/PvpRecords.h"
#include "sample/server/Call.h"

namespace orvane::sample {

// What the arena's top screen tells in its popups. The shop sends the same "pvp/top" and tells nothing, so the news is
// repeated until a call proves that the player has been past that screen, or they start the client again. It shows each
// popup once a run.
struct ArenaNews {
    static constexpr std::string_view area = "arenaNews";

    api::RankingResult periodResult; // No rank: nothing new.
    api::PvpNotify defences;
    bool isSent = false;
};

// The caller's news, with what has happened since the last time, to be sent now.
const ArenaNews& GatherNews(Call& call);
// What has happened since the last gathering is still to be told.
void DropToldNews(Call& call);
// The client starts anew, and would show what it has shown before.
void DropSentNews(Call& call);

} // namespace orvane::sample
