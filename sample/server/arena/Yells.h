#pragma once

// After an attack the player may cheer the defender once: three times a day with "nice", twice with "strong". The
// defender gets a small present for each yell, and the sender one for the third of the day.

#include "game/server/records/ResultRecords.h"
#include "sample/server/Call.h"

namespace orvane::sample {

struct YellLog {
    static constexpr std::string_view area = "arenaYells";

    std::int64_t day = 0;      // The beginning of the day that `sent` counts.
    std::array<int, 2> sent{}; // Of each type.
    std::string recordId;      // The attack whose defender may still be cheered.
    bool wasFought = false;    // Whether that had a battle: a yell after a mere visit brings them nothing.
};

// What the caller has left today.
std::vector<api::YellPoint> YellsLeft(Call& call);

// The caller's yell for their last attack. Rejects the call when there is none to send.
api::YellResult SendYell(Call& call, int yellType);

// The defender's side of a yell.
void DeliverYell(Call& call, const std::string& recordId, int yellType, Player& attacker, Player& defender);

} // namespace orvane::sample
